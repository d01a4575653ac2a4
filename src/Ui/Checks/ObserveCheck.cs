/*
 * Reports each view model in a template, switched off or not, that says of itself through
 * ForgetsToObserve that it can't observe.
 */
using Lightbox;

namespace Lexaloo.Ui;

internal sealed class ObserveCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var viewModel in template.Below<ViewModelBase>(inactive: true))
        {
            if (viewModel.ForgetsToObserve)
                findings.Error(viewModel, $"{viewModel.GetType().Name} has [Observe], but doesn't support it");
        }
    }
}
