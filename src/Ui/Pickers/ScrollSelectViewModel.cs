/*
 * Reports to the caller's handler each text at which the list comes to rest once its opening
 * scroll is over. The base class keeps the index and calls HandleSelection; Done reports once
 * more, and a dismissal reports the first index if another was reached. While enabled it also
 * listens to the keyboard, but typing only moves the carousel, so the choice still arrives through
 * the base class.
 */
using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the player choose one text of many: the one in the middle.</summary>
public sealed class ScrollSelectViewModel : PickerViewModelBase
{
    // Letters typed with shorter pauses belong together.
    private const float TypingPause = 1;

    private Action<string?, int>? _resultHandler;
    private string _typed = "";
    /// <summary>
    /// The first letter thus comes after an endless pause and starts a new word.
    /// </summary>
    private double _lastTyped = double.NegativeInfinity;

    public override void OnDonePress()
    {
        HandleSelection();
        Close();
    }

    /// <summary>Whoever goes back keeps what he had.</summary>
    public override void WillClose()
    {
        base.WillClose();
        if (Dialog is { IsDismissed: true } && CurrentSelectedIndex != InitialSelectedIndex)
            Tell(InitialSelectedIndex);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (
            !ValidateArguments(
                data,
                out IReadOnlyList<string> options,
                out int initialSelectedIndex,
                out _resultHandler,
                out bool enableHapticFeedback
            )
        )
            return;
        (Options, InitialSelectedIndex, EnableHapticFeedback) = (options, initialSelectedIndex, enableHapticFeedback);
        // The base copies InitialSelectedIndex into CurrentSelectedIndex, so it must be set by
        // now.
        base.InitializeInternal(parent, data);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Keyboard.Typed += OnTyped;
    }

    protected override void OnDisabled()
    {
        Keyboard.Typed -= OnTyped;
        base.OnDisabled();
    }

    protected override void HandleSelection() => Tell(CurrentSelectedIndex);

    /// <summary>
    /// An index outside the list gives the handler null as the text, with the index unchanged.
    /// </summary>
    private void Tell(int index) => _resultHandler?.Invoke(Options.ElementAtOrDefault(index), index);

    /// <summary>What is typed leads to the next text that begins with it. There may be hundreds.</summary>
    private void OnTyped(string letter)
    {
        var goesOn = Clock.Now - _lastTyped < TypingPause;
        _typed = goesOn ? _typed + letter : letter;
        _lastTyped = Clock.Now;
        // One letter, again and again, goes from text to text.
        if ((Find(_typed, goesOn ? 0 : 1) ?? (IsRepeated(letter) ? Find(letter, 1) : null)) is { } index)
            Carousel.ScrollToPage(index);
    }

    /// <summary>
    /// Tries each option once and wraps round: with 5 options, the current one at 3 and a first
    /// step of 1, it tries 4, 0, 1, 2, 3. A first step of 0 lets a longer beginning stay on the
    /// current text. An empty list skips the loop, so nothing is divided by zero.
    /// </summary>
    private int? Find(string beginning, int firstStep)
    {
        for (var step = firstStep; step < firstStep + Options.Count; step++)
        {
            var index = (CurrentSelectedIndex + step) % Options.Count;
            if (IsBeginning(beginning, Options[index]))
                return index;
        }
        return null;
    }

    private bool IsRepeated(string letter) =>
        _typed.Replace(letter, "", StringComparison.InvariantCultureIgnoreCase) == "";

    private static bool IsBeginning(string letters, string text) =>
        CultureInfo.InvariantCulture.CompareInfo.IsPrefix(
            text,
            letters,
            CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace
        );
}
