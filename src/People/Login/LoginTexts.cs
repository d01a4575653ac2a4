/*
 * Names the text keys of the login screens as static properties of LocMain, so the view models
 * needn't repeat the strings.
 */
namespace Lexaloo.People;

public static class LoginTexts
{
    extension(LocMain)
    {
        // For an address that fails the check on the device; IrvoInvalidEmail is for one that the
        // login itself refused.
        public static LocKey AuthErrorInvalidEmail => LocMain.Key("auth_error_invalid_email");
        public static LocKey AuthErrorUnknown => LocMain.Key("auth_error_unknown");
        public static LocKey IrvoInvalidEmail => LocMain.Key("irvo_invalid_email");
        public static LocKey PasswordInvalidEmail => LocMain.Key("k2_auth_login_email_view_controller_error_message");
        public static LocKey CodeTitle => LocMain.Key("login_code_title");
        public static LocKey CodeBody => LocMain.Key("login_code_body");
        public static LocKey CodeForNewPlayerTitle => LocMain.Key("login_code_new_title");
        public static LocKey CodeForNewPlayerBody => LocMain.Key("login_code_new_body");
        public static LocKey IncorrectPassword => LocMain.Key("k3_auth_error_incorrect_password_message");
        // The password screen also shows this for any error it has no case for.
        public static LocKey PasswordNoLongerValid => LocMain.Key("k2_auth_login_email_view_controller_password_error");
        public static LocKey IncorrectCode =>
            LocMain.Key("k2_auth_login_email_verification_view_controller_incorrect_code");
        // Shared by the screens for the address and for the code.
        public static LocKey ResendAttemptsExhausted => LocMain.Key("ResendAttemptsExhausted");
    }
}
