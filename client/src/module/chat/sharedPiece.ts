import type { CollectionItem } from "../../../message/game/CollectionMsg";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  type SharedUserData,
} from "../../../message/game/OtherDataGS2C";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";

/** No two of a kind are alike. */
export type SharedPiece = EquipGS2C | CollectionItem;

/** A piece of equipment or a collectible in a share: its kind, and which of that kind it is. */
export const pieceShare = ({ cfgId, id }: Pick<SharedPiece, "cfgId" | "id">): string =>
  `${cfgId}_${id}`;

/** What he wears, and what he has on his shelf: others may see it. */
const shownBy = ({
  equipData,
  collectionDeckData,
}: Pick<SharedUserData, "equipData" | "collectionDeckData">): SharedPiece[] => [
  ...equipData.equipPosArr.flatMap(({ equArr }) => equArr),
  ...collectionDeckData.collectionArr.map(({ collection }) => collection),
];

/**
 * Brings the piece that `speaker` has shared: one's own from the stock, another's as long as he shows
 * it, else nothing.
 */
export function findPiece(
  owner: object,
  speaker: string,
  share: string,
  onFound: (piece?: SharedPiece) => void,
): void {
  const isShared = (piece: SharedPiece) => pieceShare(piece) === share;
  const { selfVo } = DC;
  if (speaker === selfVo.username) {
    const { equipArr, collectionArr } = selfVo.bagData;
    return onFound([...shownBy(selfVo), ...equipArr, ...collectionArr].find(isShared));
  }
  askRecord(
    owner,
    GetOtherDataC2GS.with({ usernameArr: [speaker] }),
    {
      answer: GetOtherDataGS2C,
      when: ({ otherDataArr }) => otherDataArr.some((other) => other.username === speaker),
      onFailed: () => onFound(),
    },
    ({ otherDataArr }) => {
      const other = otherDataArr.find(({ username }) => username === speaker);
      // The record is cleared behind its listeners.
      onFound(other && shownBy(other).find(isShared)?.copyOne());
    },
  );
}
