import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { GetOtherDataC2GS, GetOtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import type { UserEquipData } from "../../../message/game/UserEquipMsg";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";

/** A piece of equipment in a share: its kind, and which of that kind it is. */
export const pieceShare = ({ cfgId, id }: Pick<EquipGS2C, "cfgId" | "id">): string =>
  `${cfgId}_${id}`;

/**
 * Brings the piece that `speaker` has shared: one's own from the stock, another's as long as he wears
 * it, else nothing.
 */
export function findPiece(
  owner: object,
  speaker: string,
  share: string,
  onFound: (piece?: EquipGS2C) => void,
): void {
  const isShared = (piece: EquipGS2C) => pieceShare(piece) === share;
  const wornBy = ({ equipPosArr }: UserEquipData) =>
    equipPosArr.flatMap(({ equArr }) => equArr).find(isShared);
  const { username, equipData, bagData } = DC.selfVo;
  if (speaker === username) return onFound(wornBy(equipData) ?? bagData.equipArr.find(isShared));
  askRecord(
    owner,
    GetOtherDataC2GS.with({ usernameArr: [speaker] }),
    {
      answer: GetOtherDataGS2C,
      when: ({ otherDataArr }) => otherDataArr.some((other) => other.username === speaker),
      onFailed: () => onFound(),
    },
    ({ otherDataArr }) => {
      const worn = otherDataArr
        .filter((other) => other.username === speaker)
        .map((other) => wornBy(other.equipData));
      // The record is cleared behind its listeners.
      onFound(worn[0] && new EquipGS2C().clone(worn[0]));
    },
  );
}
