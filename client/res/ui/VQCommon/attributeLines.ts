import { onDark } from "../../../../art/parts";
import { component, controller, row, type UI } from "../../../../engine";
import { PACKAGE, part } from "./parts";
import { bodyOnDark, headingOnDark } from "./texts";

const LINE = { fillX: true, minHeight: 58, gap: 16, padding: [0, 24] } as const;

const nameAndValue = {
  m_name: bodyOnDark("", { grow: 1 }),
  m_value: headingOnDark("", { fontSize: 38, color: onDark.main }),
};

/** An attribute in a tip. Page 1 of `m_c1` is the darker line. */
export const UI_AttrGenericInfo = component(
  PACKAGE,
  "AttrGenericInfo",
  row(LINE, {
    bg: part("tipLine", { inset: 0 }).on("m_c1", { 1: { state: "selected" } }),
    ...nameAndValue,
    m_c1: controller(2),
  }),
);
export type UI_AttrGenericInfo = UI<typeof UI_AttrGenericInfo>;

/** An affix in a tip: a name with its value, or a sentence. */
export const UI_AttrSpecialInfo = component(
  PACKAGE,
  "AttrSpecialInfo",
  row(LINE, { m_desc: bodyOnDark("", { grow: 1, wrap: true, visible: false }), ...nameAndValue }),
);
export type UI_AttrSpecialInfo = UI<typeof UI_AttrSpecialInfo>;
