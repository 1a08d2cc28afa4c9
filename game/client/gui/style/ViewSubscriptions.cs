namespace EngineCore.GuiSystem;

/// <summary>Connects values and controls through an aggregator, so that the connections end with their owner.</summary>
public static class ViewSubscriptions
{
    extension(SubscribeAggregator subscriber)
    {
        /// <summary>Shows the text now and whenever it changes.</summary>
        public void Show(INotifierProperty<string> text, Label label) => subscriber.Follow(text, value => label.Text = value);

        /// <summary>Keeps one of two objects active, as the flag says.</summary>
        public void Switch(INotifierProperty<bool> flag, SceneObject ifSet, SceneObject otherwise) =>
            subscriber.Follow(
                flag,
                isSet =>
                {
                    otherwise.Active = !isSet;
                    ifSet.Active = isSet;
                }
            );

        /// <summary>Raises the event at each click.</summary>
        public void Raise(Button button, GameEvent<GameEventArgs> gameEvent) =>
            subscriber.ListenEvent(button, () => gameEvent.Dispatch(button, GameEventArgs.Empty));

        /// <summary>Shows a value within a range on a slider, and reports the values that the player chooses, but not changes of the model.</summary>
        public void Connect(
            ScrollBar slider,
            INotifierProperty<float> value,
            GameEvent<GameEventSimpleArg<float>> input,
            float min = 0,
            float max = 1
        )
        {
            var args = new GameEventSimpleArg<float>(0);
            Action<float> report = position =>
            {
                args.value = min + (max - min) * position;
                input.Dispatch(slider, args);
            };
            subscriber.Follow(
                value,
                shown =>
                {
                    slider.Changed -= report;
                    slider.Value = min == max ? 0 : (shown - min) / (max - min);
                    slider.Changed += report;
                }
            );
            subscriber.AddRelease(() => slider.Changed -= report);
        }

        /// <summary>Shows a flag on a switch and reports when the player flips it.</summary>
        public void Connect(Toggle toggle, INotifierProperty<bool> value, GameEvent<GameEventSimpleArg<bool>> input)
        {
            Action<bool> report = isOn => input.Dispatch(toggle, new GameEventSimpleArg<bool>(isOn));
            subscriber.Follow(value, toggle.SetSilently);
            toggle.Changed += report;
            subscriber.AddRelease(() => toggle.Changed -= report);
        }
    }
}
