import * as stylex from "@stylexjs/stylex";

const styles = stylex.create({
  image: { width: 24, height: 24, objectFit: "contain" },
});

/** A picture from the service, in the place of an icon. */
export function IconImage({ url }: { url: string }) {
  return <img src={url} alt="" draggable={false} {...stylex.props(styles.image)} />;
}
