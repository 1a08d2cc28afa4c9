using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>What the framework needs of a view.</summary>
public interface IGuiView
{
    GUIWidget WidgetComponent { get; }

    /// <summary>None for a dialog's root.</summary>
    IGuiView? Parent { get; }

    /// <summary>It came out of a pool and goes back there.</summary>
    bool IsDynamicCreated { get; }

    IEnumerable<Component> InnerViews { get; }

    SceneObject Object { get; }

    void Init(
        IGuiView? parent,
        ViewModelGuiBase model,
        UILayers layer,
        bool isDynamicCreated,
        GuiFactory guiFactory,
        GUIViewInitialParams? viewInitialParams
    );

    void Uninit();

    /// <summary>Releases what a failed opening left behind. The view's own <c>CustomUninit</c> is not called.</summary>
    void Abandon();

    void SetActive(bool active);
}
