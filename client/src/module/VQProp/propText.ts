/*
 * Turns attribute keys and values into display text through the attribute table: a single gain,
 * one joined line, or the cells of a list.
 */
import type { UI } from "../../../../engine";
import type { propList } from "../../../res/ui/VQEquip/frames";
import { VQPropTbl } from "../../tbl";
import type { AttrList } from "./attributes";

/**
 * The plus is put in front whatever the value's sign.
 */
export const gainText = (key: string, value: number): string =>
  `+${VQPropTbl.convertPropValueToText(key, value)}`;

/** "攻击+12  生命+80" */
export const propText = (props: AttrList): string => VQPropTbl.getDesc(props, "  ");

export function showProps(list: UI<ReturnType<typeof propList>>, props: AttrList): void {
  list.setData(props, ([key, value], { m_line }) => {
    m_line.m_title.text = VQPropTbl.getName(key);
    m_line.m_value.text = gainText(key, value);
  });
}
