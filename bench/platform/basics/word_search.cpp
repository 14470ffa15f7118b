// 50,000 words sought in a chat log of 10 KB, and one word, which memmem finds too.
#include "platform/basics/word_search.hpp"

#include <benchmark/benchmark.h>
#include <string.h>

#include <random>

#include "platform/basics/text.hpp"

namespace {

// Some letters are much more frequent than others, as in every language.
std::string DrawText(std::mt19937& random, std::size_t letters) {
    // With a mean of 400, about half of the letters are among the first 277 from U+4E00 on. The
    // cut at 6000 ends at U+6570, still within the Chinese characters, which take three bytes each
    // in UTF-8.
    std::exponential_distribution<> rank(1.0 / 400);
    std::u16string text;
    while (text.size() < letters) text += static_cast<char16_t>(0x4E00 + std::min(rank(random), 6000.0));
    return platform::ToUtf8(text);
}

struct Chat {
    std::vector<std::string> Words;
    std::string Text;
    platform::WordSearch Search;

    Chat() {
        std::mt19937 random(1);
        // Three to six letters, thus 9 to 18 bytes a word.
        for (int i = 0; i < 50'000; ++i) Words.push_back(DrawText(random, 3 + random() % 4));
        // Views are taken only once Words is complete: while it grows, its strings move, and short
        // ones carry their characters with them.
        Search.SetWords(std::vector<std::string_view>(Words.begin(), Words.end()));
        Search.SetSkipped(" .,-*，。");
        while (Text.size() < 10'000) Text += DrawText(random, 12) + "，";
    }
};

const Chat& TheChat() {
    static const Chat chat;
    return chat;
}

void FiftyThousandWords(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(TheChat().Search.Replace(TheChat().Text, '*'));
}
BENCHMARK(FiftyThousandWords);

// Its first two letters, U+4E00 and U+4E01, are the two likeliest in the drawn text.
constexpr std::string_view oneWord = "一丁坏人";

void OneWord(benchmark::State& state) {
    platform::WordSearch search;
    search.SetWords(std::vector{oneWord});
    for (auto _ : state) benchmark::DoNotOptimize(search.IsAnyIn(TheChat().Text));
}
BENCHMARK(OneWord);

void OneWordWithMemmem(benchmark::State& state) {
    const std::string& text = TheChat().Text;
    for (auto _ : state) benchmark::DoNotOptimize(memmem(text.data(), text.size(), oneWord.data(), oneWord.size()));
}
BENCHMARK(OneWordWithMemmem);

void BuildFiftyThousandWords(benchmark::State& state) {
    // Made ahead of the loop, which leaves the building and freeing of the search to be timed.
    const std::vector<std::string_view> words(TheChat().Words.begin(), TheChat().Words.end());
    for (auto _ : state) {
        platform::WordSearch search;
        search.SetWords(words);
        benchmark::DoNotOptimize(search);
    }
}
BENCHMARK(BuildFiftyThousandWords);

}  // namespace
