/** What the partners' screens draw and reckon alike. */
import type { StarRow } from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, VQFriendshipLedgerTbl, VQPropTbl } from "../../tbl";

const SHOWN_STARS = 5;
export enum StarLook {
  Lit,
  Unlit,
  Numbered,
}

export const figureURL = ({ name }: { name: string }): string => `dynamic/icon/card/${name}.png`;

/** More stars than fit become one with their number. `isShowMax` also shows those still to win. */
export function setStarList(list: StarRow, star: number, isShowMax = false): void {
  const looks: StarLook[] =
    star > SHOWN_STARS
      ? [StarLook.Numbered]
      : Array.from({ length: isShowMax ? SHOWN_STARS : Math.max(star, 1) }, (_, at) =>
          at < star ? StarLook.Lit : StarLook.Unlit,
        );
  list.setData(looks, (look, cell) => {
    cell.m_c1.selectedIndex = look;
    cell.m_title.text = look === StarLook.Numbered ? String(star) : "";
  });
  list.resizeToFit(looks.length);
}

/** The first two share a line, each further one has its own; without `isSpace` all share one. */
export function getPropStr(
  allPropArr: readonly AttrPair[] | null | undefined,
  isSpace = true,
  joinStr = " ",
): string {
  const parts: string[] = [];
  for (const prop of allPropArr ?? []) {
    if (isSpace && parts.length > 0 && parts.length % 2 === 0) parts.push("\n");
    parts.push(VQPropTbl.getDesc([prop]));
  }
  return parts.join(joinStr);
}

/** Who has joined stands in front; the others follow by what they ask. */
export function partnersInOrder(): VQFriendshipLedgerTbl[] {
  const { dic } = DC.selfVo.flData;
  const price = (row: VQFriendshipLedgerTbl) => row.item.reduce((sum, [, count]) => sum + count, 0);
  return VQFriendshipLedgerTbl.getAllCfg().toSorted(
    (a, b) => Number(!dic[a.id]) - Number(!dic[b.id]) || price(a) - price(b) || a.id - b.id,
  );
}
