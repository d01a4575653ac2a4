/*
 * Expects a BlankLetter as its argument, keeps whether it fits, and hands only the letter inside
 * it on to the base class.
 */
namespace Lexaloo.Board;

/// <summary>A letter that a blank can stand for.</summary>
public sealed class BlankLetterViewModel : TileLetterViewModel
{
    public bool Fits { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<BlankLetter>(data, out var letter))
            return;
        Fits = letter.Fits;
        base.InitializeInternal(parent, [letter.Letter]);
    }
}
