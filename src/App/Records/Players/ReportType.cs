namespace Lexaloo.App;

public enum ReportType
{
    Monthly = 0,
    Yearly = 1,
}
