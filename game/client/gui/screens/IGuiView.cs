namespace EngineCore.GuiSystem;

/// <summary>What the framework needs of a view.</summary>
public interface IGuiView
{
    GUIWidget WidgetComponent { get; }

    /// <summary>The parent view; null for the root of a dialog.</summary>
    IGuiView? Parent { get; }

    /// <summary>True if the view came from a pool and returns to it.</summary>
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
