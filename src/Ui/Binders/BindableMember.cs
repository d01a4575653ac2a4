/*
 * Says what a marked setting names; BoundProperties.Of leaves functions out.
 */
namespace Lexaloo.Ui;

public enum BindableMember
{
    Property,
    Function,
}
