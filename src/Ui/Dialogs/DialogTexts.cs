using Lexaloo.Common.Localisation;

namespace Lexaloo.Ui;

public static class DialogTexts
{
    extension(LocMain)
    {
        public static LocKey DialogOk => LocMain.Key("dialog_ok");
        public static LocKey DialogCancel => LocMain.Key("dialog_cancel");
    }
}
