import { stockOf } from "../../../client/message/applyInventory";
import {
  enumInvZ7Z8Str,
  FashionPartType,
  FunctionOpenType,
  GrowthLine,
} from "../../../client/message/enums";
import {
  Skin2WeaponChangedGS2C,
  UpgradeFashionFaceLvGS2C,
} from "../../../client/message/game/FashionMsg";
import {
  cutFor,
  faceLevelOf,
  fashionProps,
  pieceToUnpack,
} from "../../../client/src/module/VQFashion/rules/looks";
import { wear } from "../../../client/src/module/VQFashion/rules/worn";
import { getLineProps, setLineProps } from "../../../client/src/module/VQProp/growthLines";
import {
  VQEquipmentTbl,
  VQFashionClothesTbl,
  VQFashionWeaponChangeTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { deposit, grant, hasEarnedFunction, refreshPower, sync, turnInto } from "../../players";
import { playerState } from "../../state";
import { broadcast } from "../chat/lines";
import { learnLookSkills } from "./skills";
import { DEEDS } from "./sources";

const { CLOTHES, WEAPON, TENT } = FashionPartType;
const SWORD_SLOT = 1;
/** New clothes of this quality are told to everybody. */
const FINE = 5;
const DRESSED_NOTICE = 2300;
/** What a second copy of a piece without stars is unpicked into. */
export const THREAD = 2560;

const begunOf = playerState("wardrobe", () => ({ hasLantern: false }));

/** Brings everything that rests on the wardrobe into step, and tells the client of what has changed. */
export function settle(player: Player): void {
  if (!player.isResident) settleWardrobe(player);
}

/** The same for a resident too, who needs it only when he has grown. */
export function settleWardrobe(player: Player): void {
  const { data } = player;
  const worn = () => [data.skinCloth, data.skinWeapon, data.job, data.jobW, data.jobT].join();
  const [piecesBefore, wornBefore] = [data.fashionData.fashion_clothes.join(), worn()];
  beginWardrobe(player);
  judgeDeeds(player);
  unpackItems(player);

  const { fashionData } = data;
  if (fashionData.fashion_clothes.join() !== piecesBefore) player.send(fashionData);
  if (worn() !== wornBefore)
    sync(player, "skinCloth", "skinWeapon", "skinTent", "job", "jobW", "jobT");
  followBlade(player);
  learnLookSkills(player);

  const faceLv = faceLevelOf(fashionData.fashion_clothes);
  if (faceLv !== fashionData.faceLv) {
    fashionData.faceLv = faceLv;
    player.send(UpgradeFashionFaceLvGS2C.with({ faceLv }));
  }
  const props = fashionProps(data);
  if (props.join() === getLineProps(GrowthLine.Fashion, data).join()) return;
  setLineProps(GrowthLine.Fashion, data, props);
  refreshPower(player);
}

/** Everybody owns his first outfit. Whoever has chosen to be a woman has hers cut anew. */
function beginWardrobe(player: Player): void {
  const { data } = player;
  const cut = (id: number) => {
    const piece = VQFashionClothesTbl.getCfg(id);
    return piece ? cutFor(data.sex, piece) : id;
  };
  const first = [CLOTHES, WEAPON, TENT].map((part) =>
    VQFashionClothesTbl.getInitClothesId(part, data.sex),
  );
  data.fashionData.fashion_clothes = [
    ...new Set([...first, ...data.fashionData.fashion_clothes.map(cut)]),
  ];
  data.skinCloth = cut(data.skinCloth);
  // The lantern stays in his hand, whatever he fights with, until he puts it away.
  const begun = begunOf(player);
  if (begun.hasLantern) return;
  begun.hasLantern = true;
  if (!data.skinWeapon) wear(data, VQFashionClothesTbl.getCfg(first[1])!);
}

function judgeDeeds(player: Player): void {
  const { data, server } = player;
  if (!hasEarnedFunction(player, FunctionOpenType.Fashion, server.now)) return;
  for (const [item, isDone] of DEEDS) {
    const piece = pieceToUnpack(player.data, item);
    if (!piece || data.fashionData.fashion_clothes.includes(piece.id) || !isDone(player)) continue;
    if (stockOf(data, item) > 0) continue;
    player.send(grant(player, [[item, 1]], enumInvZ7Z8Str.floatingText));
  }
}

function unpackItems(player: Player): void {
  for (const { id, num } of player.data.bagData.itemArr.filter((item) => item.num > 0)) {
    const piece = pieceToUnpack(player.data, id);
    if (!piece) continue;
    const isNew = addPiece(player, piece.id);
    if (isNew && piece.quality >= FINE)
      broadcast(player.server, DRESSED_NOTICE, player.data.nickname, piece.name);
    const spare = num - Number(isNew);
    if (isNew) player.send(deposit(player, [[id, 1]]));
    if (spare > 0) player.send(turnInto(player, id, spare, [[THREAD, spare]]));
  }
}

export function addPiece({ data }: Player, id: number): boolean {
  const { fashion_clothes: pieces } = data.fashionData;
  if (id === 0 || pieces.includes(id)) return false;
  pieces.push(id);
  return true;
}

/** The blade in his hand has a look of its own. */
function followBlade(player: Player): void {
  const { data } = player;
  const blade = data.equipData.equipPosArr.find(({ idx }) => idx === SWORD_SLOT)?.equArr.at(0);
  const icon = VQEquipmentTbl.getCfg(blade?.cfgId ?? 0)?.icon ?? "";
  const skin2Weapon = VQFashionWeaponChangeTbl.getAppearanceID(icon);
  if (skin2Weapon === data.skin2Weapon) return;
  data.skin2Weapon = skin2Weapon;
  player.send(Skin2WeaponChangedGS2C.with({ skin2Weapon }));
}
