/*
 * Lays the valid elements among its children out in one inline row and marks, on a wrapper around
 * each, the sides where a neighbour stands.
 */
import * as stylex from "@stylexjs/stylex";
import { isValidElement, type ReactNode } from "react";
import { type CommonProps, getCommonAttributes } from "../layout/box/common_props.ts";
import { flattenChildren } from "../layout/flatten_children.ts";

const styles = stylex.create({
  group: { display: "inline-flex", maxWidth: "100%" },
  member: { display: "contents" },
});

/** Joins buttons into one bar: each squares the corners at which it meets a neighbour. */
export function ButtonGroup({ children, role = "group", ...common }: CommonProps & { children: ReactNode }) {
  // Text and empty children go before positions are counted. Of three members, the first is joined
  // at its end, the second on both sides and the third at its start; a lone one at neither.
  const members = flattenChildren(children).filter(isValidElement);
  return (
    <div {...getCommonAttributes({ ...common, role })} {...stylex.props(styles.group)}>
      {members.map((member, at) => (
        <div
          key={member.key}
          data-joined-at-start={at > 0 ? "" : undefined}
          data-joined-at-end={at < members.length - 1 ? "" : undefined}
          {...stylex.props(styles.member)}
        >
          {member}
        </div>
      ))}
    </div>
  );
}
