namespace Brisko.ProtoDB.Expressions;

public enum Operator
{
    Invalid,
    Not,
    Add,
    Sub,
    Mul,
    Div,
    Mod,
    GT,
    LT,
    GE,
    LE,
    EQ,
    NE,
    LogicalAnd,
    LogicalOr,
    Call,
}
