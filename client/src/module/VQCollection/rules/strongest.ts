import type { CollectionItem, CollectionPresetMsg } from "../../../../message/game/CollectionMsg";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { arr2Prop, serverPropASubB, sumProps } from "../../VQProp/attributes";
import { powerGainBy } from "../../VQProp/power";
import { bestPlaces } from "./arranging";
import { deckProps, talentProps } from "./growth";
import { pieceProps } from "./pieces";

/** The strongest deck that can be found of what is in the bag; what lies there stays if it is as good. */
export function strongestPlaces(
  data: UserDataGS2C,
  laid: readonly CollectionPresetMsg[],
): CollectionPresetMsg[] {
  const { collectionDeckData: deck, collectionUserData: user } = data;
  const propsOf = (on: Parameters<typeof deckProps>[0]) =>
    sumProps([deckProps(on), talentProps(on, user.talentArr)]);
  const bare = serverPropASubB(data.propFight1, arr2Prop(propsOf(deck)));
  const gainOf = powerGainBy(data, bare);
  const worthOf = (piece: CollectionItem) => gainOf(pieceProps(piece)) + 1;
  const totalOf = (pieces: readonly CollectionItem[]) =>
    gainOf(propsOf({ collectionArr: pieces.map((collection) => ({ collection })) }));
  const pieces = data.bagData.collectionArr.filter(({ isIdentify }) => isIdentify);
  // What one search has found may lead the next further.
  const search = (from: readonly CollectionPresetMsg[]): CollectionPresetMsg[] => {
    const known = new Set(from.map(({ id }) => id));
    const found = bestPlaces(deck, pieces, worthOf, from, totalOf);
    return found.every(({ id }) => known.has(id)) ? found : search(found);
  };
  return search(laid);
}
