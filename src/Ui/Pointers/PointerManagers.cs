/*
 * Adds the factory for InputDisablerSystem, built on the root's DialogManager, and lets ModelRoot
 * fetch it as a property.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

public static class PointerManagers
{
    extension(ModelRoot root)
    {
        public InputDisablerSystem InputDisablerSystem => root.Get<InputDisablerSystem>();
    }

    public static void AddPointers(this ManagerTable table) =>
        table.Add(static root => new InputDisablerSystem(root.DialogManager));
}
