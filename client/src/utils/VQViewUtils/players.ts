import { FashionPartType } from "../../../message/enums";
import { game } from "../../game";
import {
  VQFashionClothesTbl,
  VQFashionSetTbl,
  VQHeroTbl,
  VQSkinTbl,
  VQWeaponAppearanceTbl,
} from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";

/** What a player's record tells of his looks: the fashion that he wears, or else his hero and weapon. */
export interface PlayerLook {
  /** Tells those apart who wear nothing special; empty for nobody in particular. */
  username: string | undefined;
  sex: number;
  skinCloth?: number;
  skinWeapon?: number;
  /** The look of the blade that he has equipped. */
  skin2Weapon?: number;
  skinWing?: number;
  job?: number;
  jobW?: number;
}

export interface WeaponSlots {
  slotRes: string[];
  slotsName: string[];
}

const FIRST_OUTFIT = /\/探宝短衫$/;

export type HeroSkin = [url: string, weapon: WeaponSlots, scale: number, wingUrl: string];

const pieceOf = (id = 0) => VQFashionClothesTbl.getCfg(id);

/** The first piece of the part that suits his sex. */
export const firstPiece = (part: FashionPartType, sex?: number) =>
  pieceOf(VQFashionClothesTbl.getInitClothesId(part, sex));

/** The weapon that he has chosen to show, or else the look of his blade. */
export const shownWeapon = (look: Pick<PlayerLook, "skinWeapon" | "skin2Weapon">) =>
  pieceOf(look.skinWeapon) ?? pieceOf(look.skin2Weapon);

/** The first outfit is drawn in so many plain forms beside that of the player himself. */
const PLAIN_FORMS = 5;

/** Others in the first outfit each have a plain form of their own, always the same. */
function ownForm(url: string, { username = "" }: PlayerLook): string {
  const isOwn = username === game.DataCenter?.ins.selfVo.username;
  if (!username || isOwn || !FIRST_OUTFIT.test(url)) return url;
  let sum = 0;
  for (const letter of username) sum += letter.charCodeAt(0);
  return `${url}${1 + (sum % PLAIN_FORMS)}`;
}

/** What a hero is built from. Zeros give the first outfit of his sex, and no wings. */
export function heroSkinOf(look: PlayerLook): HeroSkin {
  const skinOf = (id: unknown) => VQSkinTbl.getCfg(Number(id));
  const urlOf = (skin?: { res: string }) => (skin ? VQResUrlEm.skillBaseUrl + skin.res : "");

  const heroSkins = VQHeroTbl.getCfg(look.job ?? 0)?.skin ?? [];
  const clothes = pieceOf(look.skinCloth);
  const skin =
    skinOf(clothes?.skin ?? heroSkins[look.sex - 1] ?? heroSkins[0]) ??
    skinOf(firstPiece(FashionPartType.CLOTHES, look.sex)?.skin);
  const weapon =
    shownWeapon(look)?.skin ??
    VQWeaponAppearanceTbl.getCfg(look.jobW ?? 0)?.slotRes[0] ??
    firstPiece(FashionPartType.WEAPON, look.sex)?.skin;
  return [
    ownForm(urlOf(skin), look),
    VQFashionSetTbl.getSlotTexAndSlotName(weapon ?? ""),
    (clothes?.skinScale ?? 1) * (skin?.scale ?? 1),
    urlOf(skinOf(pieceOf(look.skinWing)?.skin)),
  ];
}
