/** The wonders, and the places that carts have at them. */
import { eUnionWonderType } from "../../../../message/enums";
import { VQGuildWonderTbl } from "../../../tbl";
import type { Wonders } from "./wonders";

const { jiaoban, shakemoney, zhangcai, other } = eUnionWonderType;

export const wonderKinds = [jiaoban, shakemoney, zhangcai, other] as const;

export const whyNoBerth = (
  kind: eUnionWonderType,
  builders: number,
  wonders: Wonders,
): string | undefined => (builders < placesAt(kind, wonders) ? undefined : "这里的位置都停满了");

/** How many carts have a place there. */
export const placesAt = (kind: eUnionWonderType, wonders: Wonders): number =>
  VQGuildWonderTbl.getCfgByTypeAndLv(kind, wonders[kind]?.level ?? 0)?.position ?? 0;
