const PARTICLES_PER_PIXEL = 0.13;
const LIFETIMES_MS = { large: 2000, medium: 3000, small: 4000, glowing: 2000 };
const TYPES = ["large", "medium", "small", "glowing"] as const;

export interface Particle {
  type: (typeof TYPES)[number];
  /** In pixels from the start of the bar. */
  position: number;
  startTime: number;
}

/** Replaces the particles that are spent, and makes up half of what is missing. Unchanged, it is the same list. */
export function advanceParticles(
  particles: readonly Particle[],
  filledWidth: number,
  now: number,
): readonly Particle[] {
  const target = Math.ceil(filledWidth * PARTICLES_PER_PIXEL);
  const length = Math.min(target, Math.ceil((particles.length + target) / 2));
  const randomBelow = (limit: number) => Math.floor(Math.random() * limit);

  const next = Array.from({ length }, (_, at): Particle => {
    const particle = particles[at];
    if (particle && now - particle.startTime <= LIFETIMES_MS[particle.type]) return particle;
    return {
      type: TYPES[randomBelow(TYPES.length)] ?? "small",
      position: randomBelow(filledWidth),
      startTime: now,
    };
  });
  return length === particles.length && next.every((particle, at) => particle === particles[at])
    ? particles
    : next;
}
