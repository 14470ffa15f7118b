// Notes its name during static initialisation and supplies FirstAnswer to others.
extern "C" void NoteModule(const char* name);

extern "C" const char* FirstAnswer() { return "second, with the help of first"; }

static const bool noted = (NoteModule("first"), true);
