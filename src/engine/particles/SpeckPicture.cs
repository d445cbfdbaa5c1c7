namespace Farlane.Engine;

/// <summary>The cells of the specks' texture, left to right, bottom row first.</summary>
enum SpeckPicture { Plain, Dot, Star, Ring, Streak, Puff, Petal, Spark, Drop, Cog, Letter, Arrow, Flare, Arc, Chip, Bubble }
