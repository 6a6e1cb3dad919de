/*
 * Tints a bundled sparkles drawing blue, in a lighter shade for dark mode, and shows it small by
 * default.
 */
import * as stylex from "@stylexjs/stylex";
import sparkles from "lucide-static/icons/sparkles.svg";
import { createIcon } from "./create_icon.tsx";

const styles = stylex.create({
  tint: { color: "light-dark(#3D5BD9, #8A9CF5)" },
});

export const NewIcon = createIcon({ medium: sparkles }, { defaultSize: "small", styles: styles.tint });
