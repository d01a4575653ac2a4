namespace Lexaloo.People;

public sealed class ProgressBarInlineNotificationViewModel : StandardInlineNotificationViewModel
{
    private ProgressBarInlineNotificationConfig? _config;

    public int Progress => _config?.Progress ?? 0;

    public int Goal => _config?.Goal ?? 0;

    public float ProgressShare => Goal == 0 ? 0 : Math.Clamp((float)Progress / Goal, 0, 1);

    public Color ProgressBarColor =>
        _config?.ProgressBarColor ?? ProgressBarInlineNotificationConfig.DefaultProgressBarColor;

    public Color ProgressBarTextColor =>
        _config?.ProgressBarTextColor ?? ProgressBarInlineNotificationConfig.DefaultProgressBarTextColor;

    public string Title => _config?.Title ?? "";

    public string Message => _config?.Message ?? "";

    public override bool HasTitle => Title.Length > 0;

    public override bool CanShow(StandardInlineNotificationConfig config) =>
        config is ProgressBarInlineNotificationConfig;

    public override void ShowNotification(StandardInlineNotificationConfig config)
    {
        _config = config as ProgressBarInlineNotificationConfig;
        base.ShowNotification(config);
    }
}
