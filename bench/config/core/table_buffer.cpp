// Tables of four kinds of rows, 5 MB each, against protobuf parsing the same rows into an arena.
#include <benchmark/benchmark.h>
#include <google/protobuf/arena.h>

#include <random>

#include "config/core/res_amount.hpp"
#include "config/core/table_operations_impl.hpp"
#include "rows.pb.h"
#include "support/table_blob.hpp"

namespace Dorrik {

namespace {

// Draws random rows of four kinds and times how fast a table of them loads from two encodings of
// the same data. Fill sets a row's members and copies them into its protobuf row; Blobs adds such
// rows until the table is large enough and keeps both encodings. ReadTable and ReadWithProtobuf
// fetch their bytes from the one Blobs instance of their row type before their loops start, so
// drawing and encoding aren't timed.
std::int32_t Next() {
    // Default-constructed, so it starts from the same seed in each run. All row types share it: a
    // benchmark that is left out shifts the numbers that later ones get.
    static std::mt19937 random;
    // Half of a table's numbers are small, as ids of kinds and levels are.
    return static_cast<std::int32_t>(random() % 2 ? random() % 100 : random() % 200000);
}

// Next stays within 0 to 199999, so the number has six digits and the name nine characters: 42
// gives "TZ_100042".
std::string NextName() { return "TZ_" + std::to_string(100000 + Next()); }

struct Numbers : Row<Numbers> {
    std::int32_t Id{}, Level{}, Price{}, Weight{}, Min{}, Max{}, Next{}, Page{}, Kind{}, Order{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("level", self.Level), v("price", self.Price), v("weight", self.Weight), v("min", self.Min);
        v("max", self.Max), v("next", self.Next), v("page", self.Page), v("kind", self.Kind), v("order", self.Order);
    }

    using Message = rows::NumbersTable;
    void Fill(rows::Numbers& row) {
        // The member Next hides the function of the same name in here, hence the qualified call.
        Members(*this, [](std::string_view, std::int32_t& number) { number = Dorrik::Next(); });
        row.set_id(Id), row.set_level(Level), row.set_price(Price), row.set_weight(Weight), row.set_min(Min), row.set_max(Max);
        row.set_next(Next), row.set_page(Page), row.set_kind(Kind), row.set_order(Order);
    }
};

struct Texts : Row<Texts> {
    std::int32_t Id{};
    std::string Name, Icon, Description, Key;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("name", self.Name), v("icon", self.Icon), v("description", self.Description), v("key", self.Key);
    }

    using Message = rows::TextsTable;
    void Fill(rows::Texts& row) {
        Id = Next(), Name = "第七军团 " + NextName(), Icon = "UI/Icons/" + NextName() + ".png", Key = NextName();
        Description = "Holds the line until the last light goes out, whatever " + NextName() + " may say.";
        row.set_id(Id), row.set_name(Name), row.set_icon(Icon), row.set_description(Description), row.set_key(Key);
    }
};

struct Lists : Row<Lists> {
    std::int32_t Id{};
    std::vector<ResAmount> Rewards;
    std::vector<std::int32_t> Next;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("rewards", self.Rewards), v("next", self.Next); }

    using Message = rows::ListsTable;
    void Fill(rows::Lists& row) {
        row.set_id(Id = Dorrik::Next());
        for (int i = 0; i < 4; ++i) {
            // The reference holds until the next emplace_back may move the elements, so it is used
            // up within this round. Copying from it gives the message the values that the row has.
            const ResAmount& amount = Rewards.emplace_back(NextName(), Dorrik::Next());
            auto& reward = *row.add_rewards();
            reward.set_res_id(*amount.ResId), reward.set_num(amount.Num);
        }
        for (int i = 0; i < 8; ++i) row.add_next(Next.emplace_back(Dorrik::Next()));
    }
};

struct Maps : Row<Maps> {
    std::int32_t Id{};
    platform::OrderedMap<std::int32_t, std::int32_t> Levels;
    platform::OrderedMap<std::string, std::int32_t> Weights;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("levels", self.Levels), v("weights", self.Weights); }

    using Message = rows::MapsTable;
    void Fill(rows::Maps& row) {
        row.set_id(Id = Next());
        // Assignment runs from right to left: one number is drawn and goes into both maps.
        for (int i = 0; i < 6; ++i) (*row.mutable_levels())[i] = Levels[i] = Next();
        for (int i = 0; i < 4; ++i) {
            // Drawn once and kept, as both maps need the same key. A name that comes twice
            // overwrites its weight in both.
            const std::string name = NextName();
            (*row.mutable_weights())[name] = Weights[name] = Next();
        }
    }
};

template <class R>
struct Blobs {
    std::string Table, Message;

    Blobs() {
        constexpr std::size_t size = 5'000'000;
        typename R::Message message;
        BlobWriter rows;
        std::int32_t count = 0;
        // The size is measured on the table's rows alone, and the last row may exceed it. The
        // message becomes as long as the same rows make it.
        for (; rows.Bytes.size() < size; ++count) {
            R row;
            // Has to come before Put, which would otherwise write a row of zeros and empty texts.
            row.Fill(*message.add_rows());
            rows.Put(row);
        }
        // The count stands in front of the rows but is known only after the last of them, so the
        // rows have a writer of their own.
        Table = BlobWriter().Put(count).Bytes + rows.Bytes;
        message.SerializeToString(&Message);
    }
    static const Blobs& Get() {
        static const Blobs blobs;
        return blobs;
    }
};

template <class R>
struct Table : ListTable<R> {};

template <class R>
void ReadTable(benchmark::State& state) {
    const std::string& blob = Blobs<R>::Get().Table;
    for (auto _ : state) {
        TableBuffer buffer(blob);
        // The loaded table is a temporary, so freeing it is part of the measured time.
        benchmark::DoNotOptimize(TableOperations<Table<R>>::Load(buffer));
    }
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * blob.size()));
}

template <class R>
void ReadWithProtobuf(benchmark::State& state) {
    const std::string& blob = Blobs<R>::Get().Message;
    for (auto _ : state) {
        // Owns the message, which must not be deleted by itself. Its end at the close of each
        // round is timed, as the table's is.
        google::protobuf::Arena arena;
        auto* message = google::protobuf::Arena::CreateMessage<typename R::Message>(&arena);
        message->ParseFromString(blob);
        benchmark::DoNotOptimize(message);
    }
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * blob.size()));
}

BENCHMARK(ReadTable<Numbers>);
BENCHMARK(ReadWithProtobuf<Numbers>);
BENCHMARK(ReadTable<Texts>);
BENCHMARK(ReadWithProtobuf<Texts>);
BENCHMARK(ReadTable<Lists>);
BENCHMARK(ReadWithProtobuf<Lists>);
BENCHMARK(ReadTable<Maps>);
BENCHMARK(ReadWithProtobuf<Maps>);

}  // namespace

}  // namespace Dorrik
