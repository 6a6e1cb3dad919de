/*
 * Fills the completed part of a progress bar with rising bubbles. The field measures its own
 * width, the hook turns the filled pixels into a particle list that it refreshes each second, and
 * CSS alone moves the bubbles in between.
 */
import * as stylex from "@stylexjs/stylex";
import { useCallback, useEffect, useState } from "react";
import { startInterval } from "#base/async/timers.ts";
import { onResized } from "#ui/base/responsive/on_resized.ts";
import { advanceParticles, type Particle } from "./particles.ts";

const TICK_MS = 1000;

const rise = stylex.keyframes({ to: { translate: "0 -32px" } });

const styles = stylex.create({
  field: { position: "absolute", inset: 0 },
  particle: {
    position: "absolute",
    top: 16,
    borderRadius: "50%",
    backgroundColor: "white",
    opacity: 0.2,
    animationName: rise,
    animationDuration: "2s",
    animationFillMode: "forwards",
    animationTimingFunction: "linear",
  },
  at: (left: number) => ({ left }),
});

const types = stylex.create({
  large: { width: 6, height: 6, opacity: 0.25 },
  medium: { width: 4, height: 4 },
  small: { width: 2, height: 2 },
  glowing: { top: 24, width: 2, height: 2, boxShadow: "0 0 4px white" },
});

function useProgressParticles(filledWidth: number): readonly Particle[] {
  const [particles, setParticles] = useState<readonly Particle[]>([]);
  useEffect(() => {
    // The updater form reads the latest list, so the effect depends on the width alone. When
    // nothing has changed the same list comes back, and React can skip the update.
    const tick = () => setParticles((last) => advanceParticles(last, filledWidth, Date.now()));
    // Without this first call a new width would show no effect for a second.
    tick();
    return startInterval(tick, TICK_MS);
  }, [filledWidth]);
  return particles;
}

/** Bubbles that rise through the first `value` percent of the bar. */
export function ProgressParticles({ value }: { value: number }) {
  const [width, setWidth] = useState(0);
  // A stable callback keeps React from detaching and reattaching the ref on each render.
  const measure = useCallback(
    (field: HTMLDivElement) => onResized(field, () => setWidth(field.offsetWidth)),
    [],
  );
  // Before the first measurement this is 0, which yields no particles; a field of 400 pixels at 50
  // gives 200.
  const particles = useProgressParticles((width * value) / 100);
  // The start time is part of the key, so a replaced particle gets a new element and its animation
  // begins afresh.
  return (
    <div ref={measure} {...stylex.props(styles.field)}>
      {particles.map(({ type, position, startTime }, at) => (
        <span
          key={`${at}-${startTime}`}
          {...stylex.props(styles.particle, types[type], styles.at(position))}
        />
      ))}
    </div>
  );
}
