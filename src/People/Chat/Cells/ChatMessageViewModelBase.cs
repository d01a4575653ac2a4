namespace Lexaloo.People;

/// <summary>The cell of an entry. It goes on to others as the talk is scrolled.</summary>
public abstract class ChatMessageViewModelBase<TModel> : ViewModelBase
    where TModel : ChatUIModelBase
{
    public TModel? MessageModel { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [TModel model, ..])
        {
            Log<ChatMessageViewModelBase<TModel>>.Error("A cell for {0} got something else", typeof(TModel).Name);
            return;
        }
        MessageModel = model;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
