/*
 * Makes the two attribute rows from one builder; apart from the registered name, they differ in
 * the colour of m_name. Code that fills a row sets both texts and m_c1. Page "same" has no colour
 * entry, so m_value keeps the heading's own.
 */
import { component, controller, row, type UI } from "../../../engine";
import { body, heading, onPaper } from "./VQCommon";

/** An attribute on paper. `m_c1` tells how it stands to that of the other piece. */
const attributeLine = (name: string, color: string) =>
  component(
    "VQEquipReplace",
    name,
    row(
      { fillX: true, height: 56, gap: 16 },
      {
        m_name: body("", { grow: 1, color }),
        m_value: heading("", { fontSize: 36 }).on("m_c1", {
          higher: { color: onPaper.gain },
          lower: { color: onPaper.warning },
        }),
        m_c1: controller("same", "higher", "lower"),
      },
    ),
  );

export const UI_AttrGeneric = attributeLine("AttrGeneric", onPaper.main);
export type UI_AttrGeneric = UI<typeof UI_AttrGeneric>;

export const UI_AttrSpecial = attributeLine("AttrSpecial", onPaper.second);
export type UI_AttrSpecial = UI<typeof UI_AttrSpecial>;
