/*
 * Makes a copy of the template below the list for each value and wires its button to Choose, which
 * stores the value and sets the mark of every choice anew.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Offers values below an object; one of them is chosen.</summary>
internal sealed class ChoiceGroup<T>
    where T : notnull
{
    private readonly Dictionary<T, Choice> _choices = [];

    /// <param name="show">Fills the template's copy for a value.</param>
    public ChoiceGroup(SceneObject list, string template, IEnumerable<T> values, T chosen, Action<SceneObject, T> show)
    {
        foreach (var value in values)
        {
            var item = Assets.Make(template, list);
            show(item, value);
            item.Get<BasicButton>()!.OnTap.Raised += () => Choose(value);
            _choices.Add(value, item.Get<Choice>()!);
        }
        Chosen = chosen;
        // Comes after the loop, because it marks only the choices that are already in the
        // dictionary.
        Choose(chosen);
    }

    public T Chosen { get; private set; }

    private void Choose(T value)
    {
        Chosen = value;
        foreach (var (other, choice) in _choices)
            choice.IsChosen = other.Equals(value);
    }
}
