using Brisko.Core.EngineUtil;
using Lightbox;

namespace Lexaloo.Tests.Kit;

public class PluginCallbackBridgeTest : StageTest
{
    private readonly List<PluginCallbackResult> _answers = [];

    // As a plug-in does: by the names of object and method, with one text.
    private void Answer(string json) => Assert.True(Stage.Send("PluginCallbackBridge", "InvokeCallback", json));

    [Fact]
    public void A_plug_in_answers_once_to_the_callback_of_its_request()
    {
        var id = PluginCallbackBridge.RegisterPluginCallback(_answers.Add);
        var json = $$$"""{"callbackId": "{{{id}}}", "data": {"a": 1}}""";

        Answer(json);
        Answer(json);

        var answer = Assert.Single(_answers);
        Assert.Equal(1L, answer.DataAsDictionary!["a"]);
        Assert.Null(answer.DataAsString);
        Assert.Null(answer.ErrorAsString);
        Assert.Equal($$$"""{"callbackId":"{{{id}}}","data":{"a":1},"error":null}""", answer.ToString());
    }

    [Fact]
    public void A_kept_callback_hears_every_answer_until_it_is_removed()
    {
        var id = PluginCallbackBridge.RegisterPluginCallback(_answers.Add, keepRegisteredOnCallback: true);

        Answer($$"""{"callbackId": "{{id}}", "error": "late"}""");
        Answer($$"""{"callbackId": "{{id}}", "error": "later"}""");
        Assert.True(PluginCallbackBridge.UnregisterCallback(id));
        Assert.False(PluginCallbackBridge.UnregisterCallback(id));
        Answer($$"""{"callbackId": "{{id}}", "error": "too late"}""");

        Assert.Equal(["late", "later"], _answers.Select(answer => answer.ErrorAsString));
    }

    [Theory]
    [InlineData("""{"a":1,"b":2}""", """{"b":3,"c":4}""", """{"a":1,"b":2,"c":4}""")]
    [InlineData("\"{\\\"a\\\":1}\"", "7", """{"a":1}""")]
    [InlineData("[1]", """{"b":3}""", "null")]
    public void Data_and_error_are_read_as_one(string data, string error, string merged)
    {
        var id = PluginCallbackBridge.RegisterPluginCallback(_answers.Add);

        Answer($$"""{"callbackId": "{{id}}", "data": {{data}}, "error": {{error}}}""");

        Assert.Equal(merged, Brisko.Core.JsonUtil.Json.Serialize(Assert.Single(_answers).Merged));
    }

    [Theory]
    [InlineData("[]", "Could not deserialize to JSON.")]
    [InlineData("{\"callbackId\": ", "Could not deserialize to JSON.")]
    [InlineData("{\"data\": 1}", "CallbackId was null.")]
    public void An_answer_without_an_id_is_an_error(string json, string error)
    {
        _ = PluginCallbackBridge.Instance;

        Answer(json);

        Assert.EndsWith(error, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void There_is_one_bridge()
    {
        var bridge = PluginCallbackBridge.Instance;

        var second = new SceneObject("second");
        second.Add<PluginCallbackBridge>();

        Assert.False(second.IsAlive());
        Assert.Same(bridge, PluginCallbackBridge.Instance);
    }
}
