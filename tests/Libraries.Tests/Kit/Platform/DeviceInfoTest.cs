/*
 * Checks the caching layer over device facts: what it remembers, what it asks for again, and how
 * it replaces failures and senseless answers. FakeDevice supplies the answers and counts the
 * questions in Asked, and the decorator under test wraps it. xUnit makes a new instance of the
 * class for each test, so cache and counter start fresh. The last test uses the builder's defaults
 * instead of the fake.
 */
using Brisko.Core.Platform;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class DeviceInfoTest
{
    /// <summary>A device whose answers the test chooses; it counts how often it is asked.</summary>
    private sealed class FakeDevice() : DeviceInfoWrapper(new DeviceInfoDefault())
    {
        public string? Carrier { get; set; }

        public int Width { get; set; }

        public int Asked { get; private set; }

        public override string CarrierName => Answer(Carrier!);

        public override int ScreenWidth => Answer(Width);

        /// <summary>
        /// Throws without going through Answer, so it does not count in Asked; the same holds for
        /// Platform and CurrentMemoryMB.
        /// </summary>
        public override string TimeZone => throw new IOException("on purpose");

        public override string DeviceUniqueIdentifier => Answer("");

        public override Version? OperatingSystemVersion => Answer<Version?>(null);

        public override Platform Platform => Platform.NoValue;

        public override double CurrentMemoryMB => -1;

        private T Answer<T>(T answer)
        {
            Asked++;
            return answer;
        }
    }

    private readonly FakeDevice _device = new();
    private readonly DeviceInfoCacheDecorator _cached;

    /// <summary>
    /// Filling the cache up front would put questions to the device before the test begins and
    /// spoil the counts.
    /// </summary>
    public DeviceInfoTest() => _cached = new DeviceInfoCacheDecorator(_device, prePopulateCache: false);

    [Fact]
    public void A_fact_is_asked_for_until_there_is_a_good_answer()
    {
        // The null carrier is shown as "Unknown" but not kept, so the next read asks again. "Acme"
        // is kept, which is why "Other" is never seen and the count ends at 2.
        Assert.Equal("Unknown", _cached.CarrierName);
        _device.Carrier = "Acme";
        Assert.Equal("Acme", _cached.CarrierName);
        _device.Carrier = "Other";
        Assert.Equal("Acme", _cached.CarrierName);
        Assert.Equal(2, _device.Asked);
    }

    [Theory]
    [InlineData(1080, 1080, 1)]
    [InlineData(0, 0, 2)]
    [InlineData(-5, 0, 2)]
    public void A_screen_without_a_size_is_measured_again(int width, int answer, int asked)
    {
        _device.Width = width;

        // Reads the width twice: a positive width is kept after one question, while 0 and -5 both
        // read as 0 and are asked for again.
        Assert.Equal((answer, answer), (_cached.ScreenWidth, _cached.ScreenWidth));
        Assert.Equal(asked, _device.Asked);
    }

    [Fact]
    public void An_identifier_once_unknown_stays_unknown()
    {
        // Unlike the carrier name, the replacement for an empty identifier is cached, so the
        // identifier cannot change within a run.
        Assert.Equal(("Unknown", "Unknown"), (_cached.DeviceUniqueIdentifier, _cached.DeviceUniqueIdentifier));
        Assert.Equal(1, _device.Asked);
    }

    [Fact]
    public void A_system_without_a_version_is_asked_for_it_once()
    {
        // The right side of ?? is read only because the first answer is null, so this makes two
        // reads. One question means that null itself is cached as an answer.
        Assert.Null(_cached.OperatingSystemVersion ?? _cached.OperatingSystemVersion);
        Assert.Equal(1, _device.Asked);
    }

    [Fact]
    public void Failures_and_senseless_answers_become_something_usable()
    {
        Assert.Equal("Unknown", _cached.TimeZone);
        Assert.Equal(Platform.Unknown, _cached.Platform);
        Assert.Equal(0, _cached.CurrentMemoryMB);
        // FakeDevice does not override this one. Here -1 is a permitted answer, whereas a negative
        // CurrentMemoryMB is raised to 0.
        Assert.Equal(-1, _cached.RemainingMemoryMB);
    }

    [Fact]
    public void Without_a_device_of_its_own_the_kit_plays_an_unknown_phone()
    {
        var unknown = new DeviceInfoBuilder().BuildCaching();

        Assert.Equal(ClientId.AndroidPhone, unknown.ClientId);
        Assert.Equal("en-US", unknown.LocaleCode);
        // 36 characters is the length of a GUID written with hyphens. The next line reads the
        // identifier twice, to show that it is not made anew for each read.
        Assert.Equal(36, unknown.DeviceUniqueIdentifier.Length);
        Assert.Equal(unknown.DeviceUniqueIdentifier, unknown.DeviceUniqueIdentifier);
    }
}
