/*
 * Pins how replicated models are written as a whole and as a difference from an older state. A
 * difference starts with a bit mask of one or two bytes, low byte first: bit 0 announces a whole
 * model, and the bits above it mark the changed fields that follow. Forms supplies models with a
 * change and the expected bytes, and EachModelHasItsBytes takes them through writing, reading and
 * copying. The other tests cover the room in the mask, the thresholds for small moves, the order
 * of notifications and the type checks.
 */
using EngineCore.NotifierTypes;
using static Tests.Replication.Wire;

namespace Tests.Replication;

/// <summary>Checks the encoding byte for byte, because older clients and servers use the same one.</summary>
public class ModelEncodingTests
{
    /// <param name="Full">The model after the change, byte for byte.</param>
    /// <param name="Delta">The difference that the change makes.</param>
    public record Form(string Name, ModelNetworkBase Model, Action Change, string Full, string Delta, string Unchanged = "00")
    {
        /// <summary>
        /// Test runners show this text for the case, so a failure names the form instead of listing
        /// its hex.
        /// </summary>
        public override string ToString() => Name;
    }

    /// <summary>
    /// Builds fresh models on each access, because running a case alters its model. The Change
    /// closures capture these same instances, so a model must not be shared between two forms.
    /// </summary>
    public static TheoryData<Form> Forms
    {
        get
        {
            // Several characters, each with its own change, keep the masks apart and show which
            // bit belongs to which field.
            ModelCharacter character = new(),
                turned = new(),
                hurt = new(),
                dressed = new();
            ModelWeapon weapon = new(),
                overfull = new();
            ModelWeaponGrenadeHandThrower thrower = new();
            ModelRole role = new();
            ModelHealMapObject heal = new();
            ModelGrenadeProjectile grenade = new();
            // Starts with two entities, so that the change can both remove one and add one.
            ModelCapturePoint point = new() { EntitiesOnPoint = { Id(5), Id(7) } };
            ModelMatchCapturePoint capture = new();
            ModelMatchTeamFight fight = new(),
                countdown = new();
            ModelMatchZombieEscape waiting = new(),
                escape = new();
            return
            [
                new(
                    "a character walks",
                    character,
                    () =>
                    {
                        // Position, weapon, move direction and velocity own bits 1, 2, 3 and 5,
                        // which make 2E. The move direction is written as 38 and 51 (2633). The
                        // untouched look direction appears in the full form as 7F7F7F, since its
                        // zero is stored as 127.
                        character.Position.Value = new(1, 0, -1);
                        character.MoveDirection.Value = new(new Vector2(0.3f, 0.4f));
                        character.Velocity.Value = new(0, 0, 2);
                        character.CurrentWeaponID.Value = Id(258);
                    },
                    "0000803F00000000000080BF"
                        + "0201"
                        + "2633"
                        + "7F7F7F"
                        + "000000000000000000000040"
                        + "00"
                        + "00"
                        + "00"
                        + "0000"
                        + "000000000000",
                    "2E00" + "0000803F00000000000080BF" + "0201" + "2633" + "000000000000000000000040",
                    "0000"
                ),
                new(
                    "a character looks and jumps",
                    turned,
                    () =>
                    {
                        // Each component is stored as value * 127 + 127 in an unsigned byte: 0.5
                        // gives 190.5, written as 190 (BE), 0 gives 7F and -1 gives 00. Bits 4 and
                        // 6 make the mask 50.
                        turned.LookDirection.Value = new(0.5f, 0, -1);
                        turned.IsJumping.Value = true;
                    },
                    Zeros(12 + 2 + 2) + "BE7F00" + Zeros(12) + "01" + Zeros(1 + 1 + 2 + 6),
                    "5000" + "BE7F00" + "01",
                    "0000"
                ),
                new(
                    "a character is hit",
                    hurt,
                    () => hurt.Health = 55,
                    Zeros(16) + "7F7F7F" + Zeros(12 + 1 + 1 + 1 + 2 + 4) + "3700",
                    "0010" + "3700",
                    "0000"
                ),
                new(
                    "a character comes to life",
                    dressed,
                    () =>
                    {
                        // The two forms order the fields differently: the full one has state,
                        // team, skin, while the difference has state, skin, team. Bits 7 to 11
                        // make 0F80, written 800F. The skin "é" has length 2, because bytes are
                        // counted and not characters. The last two bytes of the full form are the
                        // health, still 0.
                        dressed.State.Value = StateCharacter.Live;
                        dressed.Team.Value = TeamNumber.Second;
                        dressed.DefinitionSkinID.Value = "é";
                        dressed.Attributes.HealthBasedAttribute.BaseValue.Value = 100;
                        dressed.Attributes.HealthBasedAttribute.Value.Value = 110;
                    },
                    Zeros(16) + "7F7F7F" + Zeros(13) + "01" + "02" + "0200C3A9" + "64006E000000",
                    "800F" + "01" + "0200C3A9" + "02" + "6400" + "6E00",
                    "0000"
                ),
                new(
                    "a weapon fires",
                    weapon,
                    () =>
                    {
                        // Bits 3 to 6 make 78. The 01 after the owner is a default that the change
                        // leaves alone, so the difference omits it.
                        weapon.State.Value = WeaponState.Ready;
                        weapon.Bullets.Value = 29;
                        weapon.BulletsInHolder.Value = 258;
                        weapon.IsShooting.Value = true;
                    },
                    "0000" + "01" + "02" + "1D" + "0201" + "01" + "00",
                    "78" + "02" + "1D" + "0201" + "01"
                ),
                new(
                    "a magazine beyond a byte",
                    overfull,
                    () => overfull.Bullets.Value = 300,
                    "0000" + "01" + "00" + "2C" + "0000" + "0000",
                    "10" + "2C"
                ),
                new(
                    "a grenade is thrown",
                    thrower,
                    () =>
                    {
                        // The owner has bit 1 and the cooldown bit 7, the highest bit of a
                        // one-byte mask, which together make 82.
                        thrower.CharacterOwnerId.Value = Id(9);
                        thrower.Cooldown.Value = 254;
                    },
                    "0900" + "01" + "00" + "00" + "0000" + "00" + "00" + "FE",
                    "82" + "0900" + "FE"
                ),
                new(
                    "a player gets a character",
                    role,
                    () =>
                    {
                        // Here the full form and the difference share one field order, so the
                        // bytes after the mask 1E00 equal the full form.
                        role.OwnerPlayerID = 123456;
                        role.HasCharacter = true;
                        role.ControlledCharacterID.Value = Id(7);
                        role.State.Value = RoleStates.ControlledCharacter;
                    },
                    "40E20100" + "01" + "0700" + "01",
                    "1E00" + "40E20100" + "01" + "0700" + "01",
                    "0000"
                ),
                new(
                    "a pickup is taken",
                    heal,
                    () =>
                    {
                        // The model's fields are wrapped twice: the first Value gives the inner
                        // property, the second one sets its value.
                        heal.Cooldown.Value.Value = 254;
                        heal.State.Value.Value = DestroyableState.Destroyed;
                    },
                    "FE01",
                    "06" + "FE01"
                ),
                new(
                    "a grenade flies",
                    grenade,
                    () =>
                    {
                        // Bit 2 stays clear for the untouched byte after the position, so bits 1,
                        // 3, 4 and 5 make 3A.
                        grenade.Position.Value.Value = new(0, 1, 0);
                        grenade.Team.Value.Value = TeamNumber.First;
                        grenade.OwnerId.Value.Value = Id(3);
                        grenade.WeaponOwnerId.Value.Value = Id(4);
                    },
                    "000000000000803F00000000" + "00" + "01" + "0300" + "0400",
                    "3A" + "000000000000803F00000000" + "01" + "0300" + "0400"
                ),
                new(
                    "a point is captured",
                    point,
                    () =>
                    {
                        // The set is sent as its changes, not its contents: a count of 2, then 01
                        // with the added id 9 and 03 with the removed id 7. The addition comes
                        // first in the bytes although the removal is made first. The full form
                        // lists the members 5 and 9 instead.
                        point.State.Value = StateCapturePoint.CaptureInProcess;
                        point.Points.Value = 128;
                        point.TeamCaptured.Value = TeamNumber.First;
                        point.EntitiesOnPoint.Remove(Id(7));
                        point.EntitiesOnPoint.Add(Id(9));
                    },
                    "01" + "80" + "00" + "01" + "02" + "0500" + "0900",
                    "36" + "01" + "80" + "01" + "02" + "010900" + "030700"
                ),
                new(
                    "a match for points",
                    capture,
                    () =>
                    {
                        // The full form starts with the timer, but the difference starts with the
                        // state, so reading one in the order of the other would mix up their
                        // bytes.
                        capture.Timer.Value = 300;
                        capture.State.Value = MatchState.Battle;
                        capture.TeamFirstHealth.Value = 50;
                        capture.TeamSecondHealth.Value = 48;
                    },
                    "2C01" + "01" + "3200" + "3000",
                    "1E" + "01" + "2C01" + "3200" + "3000"
                ),
                new(
                    "a team fight near its end",
                    fight,
                    () =>
                    {
                        // These four fields own bits 4 to 7 and fill the upper half of the mask,
                        // F0.
                        fight.TeamSecondHealth.Value = 1;
                        fight.ComebackTimer.Value = 5;
                        fight.BloodBattle.Value = true;
                        fight.LastChance.Value = true;
                    },
                    "0000" + "00" + "0000" + "0100" + "05" + "01" + "01",
                    "F0" + "0100" + "05" + "01" + "01"
                ),
                new("a second passes", countdown, () => countdown.Timer.Value = 29, "1D00" + Zeros(8), "04" + "1D00"),
                new(
                    "waiting for an escape",
                    waiting,
                    () =>
                    {
                        // The progress byte belongs to the full form during the countdown; in the
                        // next form, with the state Battle, the full form ends after the state.
                        waiting.State.Value = MatchState.CountDown;
                        waiting.PrepareMatchProgress.Value = 200;
                    },
                    "0000" + "04" + "C8",
                    "0A" + "04" + "C8"
                ),
                new("an escape under way", escape, () => escape.State.Value = MatchState.Battle, "0000" + "01", "02" + "01"),
            ];
        }
    }

    /// <summary>
    /// A model with a chosen number of fields, made only to reach the limit of its mask.
    /// </summary>
    sealed class CrowdedModel : ReplicatedModel
    {
        public CrowdedModel(int fields)
            : base(new SerializerByteMask()) =>
            DeltaFields = [.. Enumerable.Range(0, fields).Select(_ => ReplicatedField.Of(new NotifierProperty<bool>()))];
    }

    [Fact]
    public void AModelWithMoreFieldsThanItsMaskHoldsIsRefused()
    {
        // Seven fields must still pass: a byte has eight bits and bit 0 is taken by the
        // whole-model flag.
        _ = new CrowdedModel(7);

        Assert.Equal(
            "CrowdedModel has 8 fields, but its SerializerByteMask has room for 7. Pass a wider mask to the constructor of ReplicatedModel.",
            Assert.Throws<ArgumentException>(() => new CrowdedModel(8)).Message
        );
    }

    [Theory]
    [MemberData(nameof(Forms))]
    public void EachModelHasItsBytes(Form form)
    {
        var (_, model, change, full, delta, unchanged) = form;
        // The copy must be taken before change() runs, as it is the base that the difference is
        // measured against.
        var older = New(model);
        older.Copy(model);
        // A faithful copy leaves nothing to send, so only an empty mask is written.
        Assert.Equal(unchanged, Hex(writer => model.SerializeDelta(older, writer)));
        change();

        Assert.Equal(full, Hex(model.Serialize));
        Assert.Equal(delta, Hex(writer => model.SerializeDelta(older, writer)));
        // Without an older state the whole model goes out. Its mask has only bit 0 set;
        // unchanged[2..] drops the first mask byte and adds the second one, 00, for models with a
        // wide mask.
        Assert.Equal("01" + unchanged[2..] + full, Hex(writer => model.SerializeDelta(null, writer)));

        // Applying the difference to the old state has to give the same bytes as the changed
        // model.
        older.DeserializeDelta(Reader(delta));
        Assert.Equal(full, Hex(older.Serialize));
        // A receiver without an earlier state starts from a new model and must reach the same
        // result from the whole form.
        var read = New(model);
        read.DeserializeDelta(Reader("01" + unchanged[2..] + full));
        Assert.Equal(full, Hex(read.Serialize));
        var copy = New(model);
        copy.Copy(model);
        Assert.Equal(full, Hex(copy.Serialize));
    }

    /// <summary>
    /// The mask stays 00 although IsAim differs, so a receiver of differences is not told of it;
    /// Copy does carry it over.
    /// </summary>
    [Fact]
    public void AimingWithAGrenadeTravelsOnlyWithTheWholeModel()
    {
        ModelWeaponGrenadeHandThrower older = new(),
            newer = new();
        newer.IsAim.Value = true;

        Assert.Equal("00", Hex(writer => newer.SerializeDelta(older, writer)));
        older.Copy(newer);
        Assert.True(older.IsAim.Value);
    }

    /// <summary>
    /// Velocity is not judged by distance alone: a step from zero to 1e-5 is skipped, but a turn by
    /// 90 degrees at that same speed is sent. For the look direction the border lies between 0.01
    /// and 0.02 degrees.
    /// </summary>
    [Theory]
    // Moves below a tenth of a millimetre are not sent.
    [InlineData(nameof(ModelCharacter.Position), 0, 0, 0, 5e-5f, 0, 0, false)]
    [InlineData(nameof(ModelCharacter.Position), 0, 0, 0, 2e-4f, 0, 0, true)]
    [InlineData(nameof(ModelCharacter.Velocity), 0, 0, 0, 0, 0, 1e-5f, false)]
    [InlineData(nameof(ModelCharacter.Velocity), 0, 0, 0, 0, 0, 1e-3f, true)]
    // A slow body that turns
    [InlineData(nameof(ModelCharacter.Velocity), 1e-5f, 0, 0, 0, 0, 1e-5f, true)]
    // By 0.6, 0.02 and 0.01 degrees
    [InlineData(nameof(ModelCharacter.LookDirection), 0, 0, 1, 0.010471784f, 0, 0.99994516f, true)]
    [InlineData(nameof(ModelCharacter.LookDirection), 0, 0, 1, 0.00034906585f, 0, 0.99999994f, true)]
    [InlineData(nameof(ModelCharacter.LookDirection), 0, 0, 1, 0.00017453292f, 0, 1, false)]
    public void SmallMovesOfACharacterAreNotSent(string field, float x, float y, float z, float newX, float newY, float newZ, bool isSent)
    {
        ModelCharacter older = new(),
            newer = new();
        Field(older).Value = new(x, y, z);
        Field(newer).Value = new(newX, newY, newZ);

        // 0000 is the empty two-byte mask of a character, so any other text means that the field
        // was sent.
        Assert.Equal(isSent, Hex(writer => newer.SerializeDelta(older, writer)) != "0000");

        // Names other than Position and Velocity end up at the look direction, so a new field in
        // the data needs its own arm here.
        EngineCore.NotifierTypes.NotifierProperty<Vector3> Field(ModelCharacter character) =>
            field switch
            {
                nameof(ModelCharacter.Position) => character.Position,
                nameof(ModelCharacter.Velocity) => character.Velocity,
                _ => character.LookDirection,
            };
    }

    /// <summary>
    /// The announcement comes after the fields are set: the whole model with a new position gives
    /// "moved" and then "character", as does the copy that moves it back to zero. An empty
    /// difference still gives one "character" or "role".
    /// </summary>
    [Fact]
    public void EverySnapshotIsAnnouncedOnceEvenIfNothingChanged()
    {
        ModelCharacter character = new();
        ModelRole role = new();
        List<string> calls = [];
        character.OnDeserialized.AddSubscription((_, args) => calls.Add(args.value == character ? "character" : "somebody"));
        role.OnDeserialize.AddSubscription((_, _) => calls.Add("role"));
        character.Position.OnValueChanged.AddSubscription((_, _) => calls.Add("moved"));

        character.DeserializeDelta(Reader("0000"));
        character.DeserializeDelta(Reader("0100" + Hex(new ModelCharacter { Position = { Value = Vector3.One } }.Serialize)));
        character.Copy(new ModelCharacter());
        role.DeserializeDelta(Reader("0000"));

        Assert.Equal(["character", "moved", "character", "moved", "character", "role"], calls);
    }

    [Fact]
    public void AModelTakesOnlyItsOwnKind()
    {
        ModelWeapon weapon = new();

        // The thrower is refused although it is a weapon too: its class is not the one that this
        // model can copy from.
        Assert.Throws<InvalidCastException>(() => weapon.Copy(new ModelWeaponGrenadeHandThrower()));
        // The empty text shows that the cast fails before a byte is written, so no half-written
        // difference is left in the writer.
        Assert.Equal("", Hex(writer => Assert.Throws<InvalidCastException>(() => weapon.SerializeDelta(new ModelRole(), writer))));
        Assert.Equal(
            "Not implemented in: ModelBot",
            Assert.Throws<NotImplementedException>(() => new ModelBot().Copy(new ModelBot())).Message
        );
    }

    /// <summary>
    /// The runtime type is needed, since the variable is only known as the base class; the type
    /// must have a public parameterless constructor.
    /// </summary>
    static ModelNetworkBase New(ModelNetworkBase model) => (ModelNetworkBase)Activator.CreateInstance(model.GetType())!;

    /// <summary>
    /// Counts bytes, not digits: each byte takes two characters.
    /// </summary>
    static string Zeros(int count) => new('0', count * 2);
}
