namespace Game.Core.Shared;

/// <summary>
/// The arguments of a command that client and master both execute; a command without data uses this class itself.
/// Every derived class needs a row in <see cref="WireNames"/>.
/// </summary>
public class SharedArgsMessage : SMessageBase, ISharedCommandArgs;
