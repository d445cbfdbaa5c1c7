namespace Farlane.Engine;

/// <summary>The cells of the particles' texture, left to right, bottom row first.</summary>
enum ParticlePicture { Plain, Dot, Star, Ring, Streak, Puff, Petal, Spark, Drop, Octagon, Letter, Arrow, Flare, Arc, Chip, Bubble }
