namespace Lexaloo.App;

public enum AddressKind
{
    Template,
    Picture,
    Sound,
}
