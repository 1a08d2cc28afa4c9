/*
 * Draws the item page and binds it to GuiModelItemInfo. Register hands the builders to the
 * library: Build creates the fixed widgets, and BuildParamField and BuildTextField create the two
 * kinds of info row. CustomInit then ties the widgets to the model, so Build must have filled the
 * widget fields before it runs. Rows come and go with the model's list: adding a range creates an
 * inner view per known field, and clearing removes them, with _infoFields remembering which ones
 * exist.
 */
using Client;
using Client.Views;

namespace Game.GuiSystem.UI;

public class GuiViewItemInfo : GuiViewShooterBase<GuiModelItemInfo>
{
    public static readonly ViewDescription Template = new("GUI/Lobby/GUIViewItemInfo");

    const float CardWidth = 520;

    /// <summary>
    /// Maps a field type to its row template. Register and AddFields both read it, so a new type
    /// needs an entry here as well as a builder in Register; without an entry its fields are
    /// skipped with a warning.
    /// </summary>
    static readonly Dictionary<TypeInfoField, ViewDescription> _fieldTemplates = new()
    {
        [TypeInfoField.ParamInfo] = new("GUI/Lobby/InfoFieldParam"),
        [TypeInfoField.SimpleText] = new("GUI/Lobby/InfoFieldText"),
    };

    readonly List<GuiViewInfoField> _infoFields = [];
    GuiViewTopPanel _viewTopPanel = null!;
    Label _openRulesText = null!;
    Label _itemNameText = null!;
    Label _levelText = null!;
    SceneObject _infoPivot = null!;
    Image _tmpIcon = null!;
    Button _buttonSelect = null!;
    Button _buttonUpgrade = null!;
    Button _buttonUpgradeBlue = null!;
    SceneObject _itemClosedWidgets = null!;
    SceneObject _itemOpenWidgets = null!;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewItemInfo>(Template, (screen, view) => view.Build(screen));
        library.AddTemplate(_fieldTemplates[TypeInfoField.ParamInfo].PathToTemplate, BuildParamField);
        library.AddTemplate(_fieldTemplates[TypeInfoField.SimpleText].PathToTemplate, BuildTextField);
    }

    protected override void CustomInit()
    {
        AddInnerView(_viewTopPanel, ViewModel.ModelTopPanel);
        SubscribeAggregator.Follow(ViewModel.TmpSprite, sprite => _tmpIcon.Sprite = sprite);
        // The first object belongs to true and the second to false: an owned item gets the foot
        // with buttons, any other the foot with the lock and the opening rules.
        SubscribeAggregator.Switch(ViewModel.IsOpened, _itemOpenWidgets, _itemClosedWidgets);
        SubscribeAggregator.Show(ViewModel.Title, _itemNameText);
        SubscribeAggregator.Show(ViewModel.Level, _levelText);
        // Only one of the two buttons shows at a time, and both raise ViewOnUpgrade, so a listener
        // need not know which was pressed.
        SubscribeAggregator.Switch(ViewModel.UpgradeAvailable, _buttonUpgrade.Object, _buttonUpgradeBlue.Object);
        SubscribeAggregator.Show(ViewModel.OpenRulesText, _openRulesText);
        SubscribeAggregator.Raise(_buttonSelect, ViewModel.ViewOnSelect);
        SubscribeAggregator.Raise(_buttonUpgrade, ViewModel.ViewOnUpgrade);
        SubscribeAggregator.Raise(_buttonUpgradeBlue, ViewModel.ViewOnUpgrade);
        SubscribeAggregator.ListenEvent(ViewModel.InfoFields.OnAddRange, (_, args) => AddFields(args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.InfoFields.OnClear, (_, _) => RemoveFields());
    }

    /// <summary>
    /// Drops the references only; unlike RemoveFields, it does not call RemoveInnerView.
    /// </summary>
    protected override void CustomUninit() => _infoFields.Clear();

    static void BuildParamField(SceneObject row)
    {
        row.Sized(0, 44)
            .Add<RowLayout>(layout =>
            {
                layout.Spacing = 12;
                layout.ChildAlignment = Alignment.MiddleLeft;
            });
        var field = row.Add<GuiViewInfoField>();
        field.Icon = row.AddPicture(32, 32);
        field.KeyText = row.AddText().Colored(HouseStyle.Quiet).Growing();
        field.ValueText = row.AddText(TextStyle.Heading);
    }

    static void BuildTextField(SceneObject column)
    {
        column.Add<ColumnLayout>(layout =>
        {
            layout.Stretch = Stretch.Across;
            layout.FitsChildren = true;
        });
        // KeyText and Icon stay null here, which GuiViewKeyValueIcon accepts by not binding them.
        column.Add<GuiViewInfoField>().ValueText = column.AddText().Wrapping();
    }

    void Build(SceneObject screen)
    {
        screen.AddPageBackground();
        _viewTopPanel = GuiViewTopPanel.AddToPage(screen, "key_item");
        // Half the card's width, 520 / 2 = 260, shifts the glow and the picture to the left, so
        // that they centre on the space beside the card rather than on the whole screen.
        screen.AddIcon("lobby/glow", 820, HouseStyle.Quiet.Fade(0.35f)).At(Alignment.MiddleCenter, -CardWidth / 2);
        _tmpIcon = screen.AddPicture(520, 440).At(Alignment.MiddleCenter, -CardWidth / 2);

        var card = screen.AddPanel().Sized(CardWidth, 0).At(Alignment.UpperRight, HouseStyle.Edge, GuiViewTopPanel.Height);
        var head = card.AddRow(56);
        _itemNameText = head.AddText(TextStyle.Title).Growing();
        _levelText = head.AddText(TextStyle.Heading).Colored(HouseStyle.Accent);
        _infoPivot = card.AddColumn(12);

        _itemOpenWidgets = AddFoot(screen.AddAnswers());
        _buttonSelect = _itemOpenWidgets.AddButton("key_armory_buttonEquip", ButtonKind.Plain);
        _buttonUpgrade = _itemOpenWidgets.AddButton("key_upgrade");
        _buttonUpgradeBlue = _itemOpenWidgets.AddButton("key_upgrade", ButtonKind.Plain);

        _itemClosedWidgets = AddFoot(screen.AddRow(alignment: Alignment.MiddleCenter));
        _itemClosedWidgets.Paint(HouseStyle.Panel);
        _itemClosedWidgets.AddIcon("lobby/lock", 40);
        _openRulesText = _itemClosedWidgets.AddText();

        // Both feet share one size and corner, so switching between them on IsOpened leaves the
        // layout in place.
        static SceneObject AddFoot(SceneObject row) =>
            row.Sized(CardWidth, HouseStyle.Control).At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
    }

    void AddFields(IEnumerable<GuiModelInfoField> fields)
    {
        foreach (var field in fields)
            if (_fieldTemplates.TryGetValue(field.FieldType, out var template))
                _infoFields.Add(CreateInnerView<GuiViewInfoField, GuiModelKeyValueIcon>(template, field, _infoPivot));
            else
                LoggerLobby.LogWarning($"Field info type:{field.FieldType} not defined");
    }

    void RemoveFields()
    {
        // The views are removed before the list is emptied, since this class finds them only
        // through it.
        _infoFields.ForEach(RemoveInnerView);
        _infoFields.Clear();
    }
}
