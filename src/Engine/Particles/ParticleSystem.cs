namespace Lumavale.Engine;

/// <summary>
/// Throws small pictures about: in the world or the interface, by the same template. Lengths are in cells of the board (120 pixels in the interface),
/// times in seconds, angles in degrees. Particles stay where they are when the emitter moves on.
/// <code>
/// &lt;ParticleSystem Pictures="effects/petal-1, effects/petal-2" Ramps="effects/ramps/red" Bursts="6 to 8" Lifetime=".45 to .65"
///   Speed="4 to 6" Size=".2 to .35" Rotation="0 to 360" Spin="-270 to 270" Gravity="13" Drag="3" SizeOverLife="linear 0:1 .8:1 1:0"/&gt;
/// </code>
/// <see cref="Play"/>, <see cref="Stop"/> and <see cref="Clear"/> work on the systems below its object, too, except for those that don't play at the start:
/// they wait to be called by a particle (<see cref="AtDeath"/>) or by code.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    // ---- When ----

    public bool PlaysAtStart { get; set; } = true;

    /// <summary>How long it emits; the curves of <see cref="Rate"/> and of all start values run over this time.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    public float Delay { get; set; }

    /// <summary>At its start it looks as if it had been running for so long: petals that are already in the air.</summary>
    public float Head { get; set; }

    public List<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>Particles a second.</summary>
    public ParticleValue Rate { get; set; }

    /// <summary>Particles for each cell that the emitter moves.</summary>
    public ParticleValue RateOverDistance { get; set; }

    /// <summary>More than this never live at once.</summary>
    public int Most { get; set; } = 500;

    // ---- Where, and where to ----

    public ParticleShape Shape { get; set; }

    /// <summary>Particles begin anywhere on the opaque parts of this sprite instead, wherever it is.</summary>
    public Sprite? ShapeSprite { get; set; }

    /// <summary>None: away from the emitter, on all sides.</summary>
    public float? Direction { get; set; }

    /// <summary>By how much, at most, a particle leaves the direction to either side.</summary>
    public float Spread { get; set; }

    /// <summary>Particles move with the object, as if they were its children.</summary>
    public bool MovesAlong { get; set; }

    // ---- Each particle at its start ----

    public ParticleValue Lifetime { get; set; } = 1;

    public ParticleValue Speed { get; set; }

    /// <summary>Height of the picture.</summary>
    public ParticleValue Size { get; set; } = .3f;

    public ParticleValue Rotation { get; set; }

    /// <summary>Degrees a second.</summary>
    public ParticleValue Spin { get; set; }

    /// <summary>Any colour of the gradient.</summary>
    public Gradient StartColor { get; set; }

    // ---- On its way ----

    /// <summary>Downwards, by the second.</summary>
    public float Gravity { get; set; }

    /// <summary>How fast it loses its speed: by two thirds in 1 / drag seconds.</summary>
    public float Drag { get; set; }

    /// <summary>Added to its own speed; curves run over its life.</summary>
    public ParticleValue SpeedX { get; set; }

    /// <summary>How far it drifts to either side while it falls, once a second.</summary>
    public float Sway { get; set; }

    public Curve SizeOverLife { get; set; }

    public Gradient ColorOverLife { get; set; }

    // ---- Looks ----

    /// <summary>Each particle shows one of them, or (with a <see cref="FrameTime"/>) all in turn.</summary>
    public List<Picture> Pictures { get; set; } = [];

    /// <summary>Colours for grey pictures; each particle takes one of them.</summary>
    public List<ColorRamp> Ramps { get; set; } = [];

    /// <summary>Cuts a single picture into cells.</summary>
    public int Columns { get; set; } = 1;

    public int Rows { get; set; } = 1;

    public float FrameTime { get; set; }

    /// <summary>After the last picture the row runs back, mirrored: half the pictures make a whole turn.</summary>
    public bool MirrorsBack { get; set; }

    /// <summary>Turns with its way; its picture then points right.</summary>
    public bool FacesWay { get; set; }

    /// <summary>Grows longer by the way of this many seconds.</summary>
    public float Stretch { get; set; }

    /// <summary>Turns a second about its own upright axis: paper in the air.</summary>
    public float Flutter { get; set; }

    /// <summary>Seconds of its way that a particle draws behind it.</summary>
    public float Trail { get; set; }

    public bool FlipX { get; set; }

    // ---- What follows from it ----

    /// <summary>The particles fly there and arrive at the end of their life.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>The share of the way to the target, over its life.</summary>
    public Curve Pull { get; set; } = new([new CurveKey(0, 0), new CurveKey(1, 1, 3)]);

    public ParticleSystem? AtDeath { get; set; }

    /// <summary>Each particle emits this system's <see cref="RateOverDistance"/> on its way.</summary>
    public ParticleSystem? OnTheWay { get; set; }

    /// <summary>For each particle.</summary>
    public EventList OnEmitted { get; set; } = new();

    /// <summary>For each particle that has come to the end of its life.</summary>
    public EventList OnArrived { get; set; } = new();

    public EventList OnLastArrived { get; set; } = new();

    /// <summary>Once it emits no more and all particles are gone, also those of the systems below.</summary>
    public EventList OnStopped { get; set; } = new();
}
