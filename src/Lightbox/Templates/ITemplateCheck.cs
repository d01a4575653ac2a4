namespace Lightbox;

/// <summary>
/// A rule for templates. The checker finds all such classes whose constructor takes nothing, and shows them each template,
/// whose objects sleep.
/// </summary>
public interface ITemplateCheck
{
    void Check(SceneObject template, TemplateFindings findings);
}
