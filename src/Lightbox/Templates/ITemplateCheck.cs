namespace Lightbox;

/// <summary>
/// A rule for templates, with a constructor that takes nothing. The checker finds all such classes and shows them each
/// template, whose objects sleep.
/// </summary>
public interface ITemplateCheck
{
    /// <param name="report">Takes the object or component at which something is wrong, and what it is.</param>
    void Check(SceneObject template, Action<StageItem, string> report);
}
