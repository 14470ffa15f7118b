// A text with sprites of one atlas in it, for the canvas or for the 3D world: "<quad n=gold w=24 h=24 /> 100".
//
// Keys of the tag: n the sprite's name, w and h its size in units, t=s for one that keeps its border when it is stretched.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/rendering/renderer.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/label.hpp"
#include "widgets/text/rich_text_common.hpp"

class RichText;

// The place of one sprite.
class RichTextSprite {
public:
    struct Match {
        std::int32_t Begin = 0;                                      // the tag's first unit
        std::vector<std::pair<std::string, std::string>> KeyValues;  // in their order
    };
    static std::vector<Match> GetMatches(std::u16string_view strText);

    // Without an owner this is an ArgumentError.
    explicit RichTextSprite(RichText* richText);

    // Keys that the tag lacks keep what they had.
    void SetValue(const Match& match, std::int32_t quad);
    // From 0 to 1: how much of a simple sprite is shown, from the left.
    void SetFillAmount(float amount);
    void Reset();

    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& GetName() const { return m_name; }
    // By its name, from ImageText::SpriteLoader.
    const std::shared_ptr<platform::Sprite>& GetSprite() const { return m_sprite; }
    // Its quad among those of the text.
    std::int32_t GetVertexIndex() const { return m_vertexIndex; }
    platform::Vec2 GetSize() const { return m_size; }
    platform::ImageKind GetImageType() const { return m_type; }
    float GetFillAmount() const { return m_fillAmount; }

private:
    void CheckSetValue(std::string_view key, const std::string& value);

    RichText* m_richText;
    std::string m_name;
    std::int32_t m_vertexIndex = 0;
    platform::Vec2 m_size;
    std::shared_ptr<platform::Sprite> m_sprite;
    float m_fillAmount = 1;
    platform::ImageKind m_type = platform::ImageKind::Simple;
};

class RichText : public platform::Label {
public:
    std::shared_ptr<platform::Texture> m_AtlasTexture;  // sprites from another texture are not drawn
    std::string AtlasTexturePath;
    ERichTextMode m_UiMode = ERichTextMode::ERTM_MergeText;

    void SetText(std::string text) override;
    void parseText();
    // Null for a negative index; else it is made if need be.
    RichTextSprite* getRichSprite(std::int32_t index);
    // Of the first sprite with that name.
    void SetSpriteFillAmount(std::string_view name, float amount);
    // What it draws in the 3D world; null before that.
    const std::shared_ptr<platform::Mesh>& Mesh() const { return m_mesh; }

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) {
        Label::Members(self, v);
        v("m_AtlasTexture", self.m_AtlasTexture), v("AtlasTexturePath", self.AtlasTexturePath), v("m_UiMode", self.m_UiMode);
    }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;
    void ShowMesh(const platform::MeshBuilder& mesh) override;

private:
    void DrawSprite(const RichTextSprite& sprite, platform::MeshBuilder& mesh) const;
    // Only into a material of its own, and not into that of the whole user interface.
    bool BindsTextures() const { return Material() != platform::Material::ForUi(); }
    void BindTextures();

    std::vector<std::unique_ptr<RichTextSprite>> m_spriteList;  // in the order of their tags, and some left from longer texts
    std::shared_ptr<platform::Mesh> m_mesh;
    PoseWatch _pose;
};
