/*
 * Checks the classes through which the kit learns about its surroundings: stored preferences,
 * device information, locale and memory counters. Most tests build a Host or a TestStage from a
 * Device record with a few values changed, and compare what the kit's class makes of them. The
 * temporary folder serves as the host's storage where a test passes it on, and Dispose removes it.
 */
using Brisko.Content.QLocalization;
using Brisko.Core.EngineUtil;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Lightbox;

namespace Lexaloo.Tests.Kit;

public sealed class EngineHostTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("host").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Large_numbers_are_kept_as_texts()
    {
        var engine = new Preferences();
        var preferences = new EnginePreferences(engine);
        preferences.SetLong("coins", long.MaxValue);

        Assert.Equal(long.MaxValue, preferences.GetLong("coins"));
        // The engine's store offers ints and texts, so a long goes in as its decimal digits.
        // GetInt finds a text there and falls back to its default.
        Assert.Equal("9223372036854775807", engine.GetText("coins"));
        Assert.Equal(5, preferences.GetInt("coins", 5));

        // A text that isn't wholly a number counts like a missing key: both give the default.
        preferences.SetString("coins", "12x");
        Assert.Equal(5, preferences.GetLong("coins", 5));
        Assert.Equal(5, preferences.GetLong("gems", 5));
    }

    [Fact]
    public void Nothing_is_kept_without_a_key()
    {
        var preferences = new EnginePreferences(new Preferences());

        preferences.SetInt("", 1);

        Assert.False(preferences.HasKey(""));
        Assert.Equal(5, preferences.GetInt("", 5));
    }

    [Fact]
    public void An_installation_keeps_its_identifier()
    {
        // Each call builds a new host and a new device object. The two calls have only the folder
        // in common, so the identifier has to be kept there to be the same again.
        string Identifier() => new DeviceInfoEngineAndroid(new Host(Device.Phone375, _folder)).DeviceUniqueIdentifier;

        var first = Identifier();

        Assert.Equal(36, first.Length);
        Assert.Equal(first, Identifier());
    }

    /// <summary>
    /// A lone 13 gets a minor part of 0, and a comma counts as a dot. The parts are numbers, so 04
    /// comes back as 4. A name without a readable version gives null, not an exception.
    /// </summary>
    [Theory]
    [InlineData("Android OS 13", "13.0")]
    [InlineData("Android OS 12,1", "12.1")]
    [InlineData("Android OS 7.1.2", "7.1.2")]
    [InlineData("Android OS", null)]
    [InlineData("Android OS 13 / API-33", null)]
    [InlineData("Linux 5.4", "5.4")]
    [InlineData("Ubuntu 24.04.3 LTS", "24.4.3")]
    [InlineData("Debian", null)]
    public void The_version_of_the_system_is_read_from_its_name(string name, string? version)
    {
        var device = new DeviceInfoEngineAndroid(new Host(Device.Phone375 with { OperatingSystem = name }));

        Assert.Equal(version, device.OperatingSystemVersion?.ToString());
    }

    [Fact]
    public void The_host_chooses_the_device()
    {
        var tablet = new DeviceInfoEngineAndroid(
            new Host(
                Device.Tablet768.Dense(2) with
                {
                    Maker = "Amazon",
                    BatteryLevel = 0.35f,
                    IsCharging = false,
                },
                _folder
            )
        );

        Assert.Equal((FormFactor.Tablet, ClientId.Kindle), (tablet.FormFactor, tablet.ClientId));
        // Dense(2) doubles 768 by 1024 units to 1536 by 2048 pixels. The physical size follows at
        // 320 pixels to the inch, twice 160: 1536 / 320 = 4.8 and 2048 / 320 = 6.4.
        Assert.Equal(new Size(1536, 2048), tablet.MainDisplaySize);
        Assert.Equal(new Size(4.8f, 6.4f), tablet.MainDisplayPhysicalSize);
        Assert.Equal(
            (35, BatteryChargingStatus.Discharging),
            (tablet.DeviceBatteryLevelPercentage, tablet.DeviceBatteryChargingStatus)
        );
        Assert.Equal((TriState.False, "Unknown"), (tablet.IsAdTrackingEnabled, tablet.GoogleAdvertisingId));
        Assert.InRange(tablet.RemainingMemoryMB, 1, tablet.DeviceMemoryMB);
        // The size is handed out as text, so it has to parse as a long as well as be above zero.
        Assert.True(long.Parse(Assert.Single(tablet.DeviceStorageInfos).TotalSizeInBytes) > 0);
    }

    /// <summary>
    /// A hyphen becomes an underscore and all after the language is put in capitals, the script
    /// included; a language alone stays as it is.
    /// </summary>
    [Theory]
    [InlineData("en-us", "en_US")]
    [InlineData("zh_CN_#Hans", "zh_CN_#HANS")]
    [InlineData("fr", "fr")]
    public void The_device_tells_its_locale_as_texts_are_filed(string system, string code)
    {
        // GetDeviceLocaleCode is static and takes no device, so the stage has to exist before the
        // call.
        using var stage = new TestStage(Device.Phone375 with { Locale = system });

        Assert.Equal(code, CardletDeviceLocale.GetDeviceLocaleCode());
    }

    [Fact]
    public void Only_the_chosen_memory_counters_are_sampled()
    {
        var recorder = new MemoryUtilizationRecorder();
        Assert.Equal(0, recorder.GetPerformanceMemoryUtilization().TotalUsedMemory);

        recorder.PerformanceMemoryUtilizationInit(MemoryUtilizationCounters.TotalUsedMemory);
        // The first choice stands: asking for all counters afterwards adds none, so
        // SystemUsedMemory stays 0 below.
        recorder.PerformanceMemoryUtilizationInit(MemoryUtilizationCounters.All);
        var sample = recorder.GetPerformanceMemoryUtilization();

        // A shift by 19 divides by half a megabyte, so the limit is twice the working set in
        // megabytes: 200 MB give 400. That leaves room for the two readings to differ.
        Assert.InRange(sample.TotalUsedMemory, 1, Environment.WorkingSet >> 19);
        Assert.Equal(0, sample.SystemUsedMemory);
    }
}
