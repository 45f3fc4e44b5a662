namespace Quoll;

/// <summary>Notices that the system shows while the game is closed, and the device's registration for pushed ones.</summary>
public partial class NotificationManager : ComponentSingleton<NotificationManager>
{
    public const string logTag = "Notification", defaultVersion = "0.0.1";

    private const string plugin = "jp.brackwater.quoll.QolPushNoticePlugin";

    /// <summary>Gets the ID under which the device can be reached.</summary>
    public Action<string> callBackRegistrationID;

    private NativePlugin pluginObject;

    public void GetRegistrationID(string app_key)
    {
        DebugLog.Log(this, logTag, "GetRegistrationID Start");
        pluginObject?.Call("gcmRegister", app_key, Owner.Name, nameof(CallBackRegistrationID));
    }

    /// <summary>Called by the plugin.</summary>
    public void CallBackRegistrationID(string id) => callBackRegistrationID?.Invoke(id);

    /// <param name="interval">Seconds from now.</param>
    /// <param name="badge">The number on the game's icon.</param>
    public static void SetLocalNotification(string title, string body, int interval, int id, int badge) =>
        NativeBridge.CallStatic(plugin, "showLocalNotification", title, body, interval, id, badge);

    public static void SetDailyNotification(string title, string body, int hour, int minute, int id, int badge) =>
        NativeBridge.CallStatic(plugin, "showDailyNotification", title, body, hour, minute, id, badge);

    public static void SetDateNotification(string title, string body, int year, int month, int day, int hour, int minute, int id, int badge) =>
        NativeBridge.CallStatic(plugin, "showDateNotification", title, body, year, month, day, hour, minute, id, badge);

    public static void CancelAllLocalNotifications() => NativeBridge.CallStatic(plugin, "cancelAllNotification");

    public string getAppVersion() => pluginObject is null ? defaultVersion : (string)NativeBridge.CallStatic(plugin, "getAppVersion");

    protected override void OnCreate()
    {
        base.OnCreate();
        pluginObject = NativeBridge.Create(plugin);
    }
}
