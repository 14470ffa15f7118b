// Notes FirstAnswer's text during static initialisation, which needs that function linked.
extern "C" void NoteModule(const char* name);
extern "C" const char* FirstAnswer();

static const bool noted = (NoteModule(FirstAnswer()), true);
