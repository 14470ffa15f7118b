// An image that can be part of the mesh of a RichTextRender.
#pragma once

#include <memory>

#include "platform/ui/image.hpp"
#include "widgets/text/rich_text_common.hpp"

class RichImage : public platform::Image {
public:
    ERichTextMode m_UiMode = ERichTextMode::ERTM_MergeText;  // it draws nothing as ERTM_3DText

    // What it adds to the merged mesh; null before that.
    const std::shared_ptr<platform::Mesh>& Mesh() const { return m_mesh; }

    void WhenDisabled() override;
    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) { Image::Members(self, v), v("m_UiMode", self.m_UiMode); }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;
    void ShowMesh(const platform::MeshBuilder& mesh) override;

private:
    void GenerateSimpleSprite(platform::MeshBuilder& toFill) const;
    void GenerateSlicedSprite(platform::MeshBuilder& toFill) const;
    platform::UiVertex PlainVertex() const;

    std::shared_ptr<platform::Mesh> m_mesh;
    PoseWatch _pose;
};
