namespace Lightbox;

/// <summary>
/// A rule for templates, with a constructor that takes nothing. The checker finds all such classes and shows them each
/// template, whose objects sleep.
/// </summary>
public interface ITemplateCheck
{
    void Check(SceneObject template, TemplateFindings findings);
}
