/*
 * Makes a spinning icon from one bundled ring, which a kit flag can keep turning when animations
 * are off.
 */
import openRing from "lucide-static/icons/loader-circle.svg";
import { createIcon } from "./create_icon.tsx";

export const AnimatedSpinnerIcon = createIcon({ medium: openRing }, { spin: true, animateWhenFlagged: true });
