using System.Text.RegularExpressions;

namespace ApplicationSystems.DataModels;

[CommandName(WireNames.CmdClientChangeNickName)]
public partial class CmdClientChangeNickName : PlayerCommand<SharedArgsSimpleString>
{
    /// <summary>Keeps the whole state small enough for the one message that carries it.</summary>
    public const int MaxLength = 100;

    [GeneratedRegex(@"<\s*size\s*=\s*\d+>")]
    static partial Regex SizeTag { get; }

    /// <param name="checkInfo">The text key of the reason for a refusal.</param>
    public static bool ValidateNickName(string nickName, out string checkInfo)
    {
        checkInfo =
            nickName.Length > MaxLength ? "key_error_nickNameTooLong"
            // PostgreSQL cannot store this character, so every save of the state would fail.
            : nickName.Contains('\0') ? "key_error_nickNameCharacter"
            : SizeTag.IsMatch(nickName) ? "key_error_nickNameSizeTag"
            : "";
        return checkInfo.Length == 0;
    }

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args) =>
        ValidateNickName(args.value, out var checkInfo) ? Done() : Error(checkInfo);

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args)
    {
        context.PlayerState.nickName.Value = args.value;
        return Done();
    }
}
