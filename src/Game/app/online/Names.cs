namespace Lanternhold;

public static partial class ModalKey { public const string Account = "screen_account", EditText = "screen_edit_text", ChooseSave = "screen_choose_save"; }

public static partial class EventName
{
    public static class Login
    {
        public static readonly Event Success = new("LoginEvent_LoginSuccess"), LogOutSuccess = new("LoginEvent_LogOutSuccess");

        /// <summary>The player has another name, or is somebody else.</summary>
        public static readonly Event Changed = new("LoginEvent_Changed");
    }
}
