/*
 * Wraps lucide drawings as icon components under names that say what they stand for in the menu.
 */
import clock from "lucide-static/icons/clock.svg";
import image from "lucide-static/icons/image.svg";
import lock from "lucide-static/icons/lock.svg";
import lockOpen from "lucide-static/icons/lock-open.svg";
import landscape from "lucide-static/icons/rectangle-horizontal.svg";
import portrait from "lucide-static/icons/rectangle-vertical.svg";
import scaling from "lucide-static/icons/scaling.svg";
import { createIcon } from "#ui/base/icons/create_icon.tsx";

export const ClockIcon = createIcon({ medium: clock });
export const CustomSizeIcon = createIcon({ medium: scaling });
/**
 * This one and the two page shapes also serve in the table of category icons, so a new drawing
 * here changes those rows too.
 */
export const ImageIcon = createIcon({ medium: image });
export const LandscapeIcon = createIcon({ medium: landscape });
export const LockClosedIcon = createIcon({ medium: lock });
export const LockOpenIcon = createIcon({ medium: lockOpen });
export const PortraitIcon = createIcon({ medium: portrait });
