import { loadOnFirstUse } from "../load_on_first_use.tsx";
import { IconImage } from "./icon_image.tsx";

/** The picture at an address, or in its place our own icon, which follows the theme, where we have one. */
export const CategoryIcon = loadOnFirstUse(
  async () => (await import("./lazy_category_icon.tsx")).BuiltInCategoryIcon,
  IconImage,
);
