/*
 * Chooses one small picture for an address by trying rules in a fixed order, where the first that
 * fits wins. Folders are asked first, since they can settle the kind whatever the name says; after
 * them a Chinese name goes to `namedThing` and a Latin one to `latinIcon`. Likenesses are found
 * through `skinOf`, which turns a name into the address of a skin. A Chinese name that nothing
 * claims still ends as an item picture, while a Latin one may end as undefined.
 */
import { type Weapon, wornLook } from "../../../art/people/look";
import { paperLantern, weapons } from "../../../art/people/weapons";
import { wings } from "../../../art/people/wings";
import type { Box } from "../../../art/svg";
import { isEverydayThing } from "../../../art/things/everydayNames";
import { shard } from "../../../art/things/shard";
import { signNames } from "../../../art/things/signs/names";
import type { SignKey } from "../../../art/things/signs/signs";
import { tell } from "../../../art/things/tell";
import { wrap } from "../../../engine/core";
import type { Drawing } from "../../../engine/res/drawing";
import { isOutfit, outfitPicture } from "./looks";
import { type Address, isChinese, matching, numberIn, parseAddress } from "./address";
import { framed, nested, placed } from "./drawings";
import { firstSign } from "./firstSigns";
import { drawItem, ITEM, itemPicture } from "./items";
import { type Soon, whenHere } from "./lazy";
import { face, fullLength, head, speaker } from "./likenesses";
import { propNamed, propPicture } from "./props";
import { signPicture } from "./signs";
import { subjectOf } from "./subjects";

const ITEM_BOX: Box = [-ITEM / 2, -ITEM / 2, ITEM, ITEM];
const WINGS_BOX: Box = [-178, -312, 356, 356];
const FRAGMENT = /(碎片|残片)$/;

/** Skins of those whom the tables call by another name. */
const otherNames = new Map([
  ["探宝少年", "hero/1/探宝短衫"],
  ["探宝姑娘", "hero/2/探宝短衫"],
  ["小黄", "dog/normal"],
  ["merchant", "person/货郎商人"],
  ["羊", "pet/2/羊"],
  ["黄牛", "pet/2/黄牛"],
  ["白鹤", "pet/2/白鹤"],
]);

const headFrames = new Map(
  Object.entries({
    竹节: 2,
    铜钱: 3,
    陶片: 1,
    藤花: 5,
    浪纹: 6,
    萤火: 4,
    白骨: 10,
    流沙: 9,
    炉火: 7,
    冰棱: 8,
    星砂: 11,
    长明: 12,
  }),
);

/**
 * The position is the number of the frame, counted from 1, so a new name belongs at the end.
 */
const chatFrames = ["素纸", "竹简", "瓦当", "贝壳", "雪花", "星图", "灯笼", "荷叶"];

/** An icon shows the weapon as the hero holds it. */
const weaponBoxes: Partial<Record<Weapon, Box>> = {
  crossbow: [48, -202, 148, 148],
  cane: [-36, -258, 264, 264],
  spear: [-70, -304, 304, 304],
  fan: [66, -232, 120, 120],
  claw: [48, -202, 108, 108],
  sword: [25, -236, 158, 158],
  lantern: [66, -260, 112, 112],
};
/** Their names also speak of an equipment. */
const HELD: Partial<Record<string, Weapon>> = {
  长枪: "spear",
  会敬礼的枪: "spear",
  竹杖: "cane",
  折扇: "fan",
  飞爪: "claw",
  铁剑: "sword",
  灯笼: "lantern",
};

/** Signs that no name speaks of. */
const MUTE = ["starHalf", "starEmpty", "crown1", "crown2", "crown3"];

/**
 * Three sources count: the signs with names, those of the first set, and the mute ones, which the
 * other two need not know.
 */
const isSignKey = (name: string): name is SignKey =>
  Object.hasOwn(signNames, name) || !!firstSign(name) || MUTE.includes(name);

/** The tiles of the matching game, by their number: no two may look alike. */
const TILES: SignKey[] = [
  "coin",
  "jade",
  "ingot",
  "key",
  "bone",
  "egg",
  "gem",
  "lantern",
  "drum",
  "dice",
  "fire",
  "ice",
  "wood",
  "sun",
  "moon",
  "star",
];

/** Signs for Latin names that are not the key of one. */
const spellings: [RegExp, SignKey][] = [
  [/^hp$/i, "life"],
  [/^atk$/i, "attack"],
  [/^def$/i, "defence"],
  [/^(gold|money)$/i, "coin"],
  [/monthcard/i, "monthlyCard"],
  [/talent/i, "talents"],
  [/^hint|^what$/i, "question"],
  [/person/i, "profile"],
  [/bubble/i, "chat"],
  [/horcrux/i, "soulPlate"],
  [/gamble/i, "stoneGambling"],
  [/pettype|^pet$/i, "pets"],
  [/^explore$/, "pickaxe"],
  [/^antique$/, "magicWeapon"],
  [/^treasure$/, "treasureMap"],
  [/^material$/, "mineCart"],
  [/^food$/, "feed"],
  [/^exp$|EXP$/, "levelUp"],
  [/^road$/, "signpost"],
  [/^plain$/, "attack"],
  [/legend|medal/i, "medal"],
  [/dixue/i, "mark"],
  [/zhufu/i, "blessing"],
  [/task/i, "tasks"],
  [/rank/i, "ranking"],
  [/mine/i, "mine"],
  [/activity|gift/i, "gift"],
];

/** Every small picture: by its folder where that tells the kind, else by what its name speaks of. */
export function icon(address: Address): Soon<Drawing | undefined> {
  const { path, folders, name } = address;
  const folder = folders.at(-1) ?? "";
  if (folder === "chatbg") return chatFrame(name);
  // Stands before the test for heads below, which a folder such as "headFrame" would also pass.
  if (/frame/i.test(folder)) return headFrame(name);
  if (/^guildFlag|^guildCrest/.test(folder)) return guildPiece(folder, name);
  if (folders.includes("bust")) return speaker(skinOf(address) ?? personNamed(name));
  // Sheets call every enemy a monster; his skin tells who is a boss.
  const { skin: own } = folder === "monster" ? subjectOf(name) : {};
  // `own` is set only for the folder "monster". Anyone there who is no boss falls through to the
  // rules below.
  if (own?.folders.includes("boss")) return fullLength(own);
  if (/\/(monster|boss|pet|person|hero|dog)\//.test(path)) return fullLength(address);
  if (folder === "card") return fullLength(skinOf(address) ?? parseAddress(`pet/2/${name}`));
  // Looks at all the folders joined together, not just the last. A name without a known skin is
  // taken for a person.
  if (/head|portait/i.test(folders.join())) return head(skinOf(address) ?? personNamed(name));
  if (folder === "portrait") return face(skinOf(address) ?? parseAddress(`monster/${name}`));
  // A friend of the player's, and no monster.
  if (folder === "immortal") return face(parseAddress(`pet/2/${name}`));
  // A name that is no prop is not given up here but goes on to the rules for names.
  const prop = /^(prop|furniture|tent)$/.test(folder) ? propNamed(name) : undefined;
  if (prop) return propPicture(prop);
  // A few Latin names, such as "merchant", stand for a skin in `otherNames` and have to take the
  // way of the Chinese ones.
  if (!isChinese(name) && !otherNames.has(name)) return latinIcon(address);
  const isFunction = /function|fucntion|activity|skill|buff/i.test(path);
  const { skin, look } = subjectOf(name);
  // In these folders a sign comes first, but only if the name speaks of no creature and no look;
  // otherwise `namedThing` would try several other kinds before it came to signs.
  return isFunction && !skin && !look && tell(signNames, name)
    ? signPicture(name)
    : namedThing(name);
}

/** What a Chinese name speaks of, and its character where nothing suits. */
export function namedThing(name: string): Drawing {
  // The name without its ending for a fragment, or the name itself if it has none.
  const whole = name.replace(FRAGMENT, "");
  if (isOutfit(name)) return outfitPicture(name);
  const held = HELD[name];
  if (held) return weaponIcon(held);
  const pair = name.endsWith("翼") && wornLook(name).wings;
  if (pair) return placed(`wings icon ${pair}`, WINGS_BOX, () => wings(pair));
  const { look } = subjectOf(name);
  if (look) return itemPicture(name, look);
  const skin = skinOf(parseAddress(name));
  if (skin) return face(skin);
  // A fragment is drawn as a broken piece of its whole only if the whole is a known subject. The
  // call to itself ends because each round takes one ending off the name.
  if (whole !== name && Object.keys(subjectOf(whole)).length > 0)
    return fragment(namedThing(whole));
  if (isEverydayThing(name)) return itemPicture(name);
  if (headFrames.has(name)) return headFrame(name);
  const prop = propNamed(name);
  if (prop) return propPicture(prop);
  // Judges by the last character alone, where a weapon's kind stands. A weapon without a box is
  // passed over, since `weaponIcon` relies on there being one.
  const { weapon } = wornLook(name.slice(-1));
  if (weapon && weaponBoxes[weapon]) return weaponIcon(weapon);
  return tell(signNames, name) ? signPicture(name) : itemPicture(name);
}

/** The lantern's staff stays in the hand. */
const weaponIcon = (weapon: Weapon): Drawing =>
  placed(`weapon icon ${weapon}`, weaponBoxes[weapon]!, () =>
    weapon === "lantern" ? paperLantern : weapons[weapon],
  );

const personNamed = (name: string): Address => parseAddress(`person/${name}`);

function skinOf({ path, folders, name }: Address): Address | undefined {
  // The path already leads to a skin, so it is used as it stands and the name is not interpreted.
  if (folders.some((folder) => /^(monster|boss|pet|person|hero|dog)$/.test(folder))) {
    return parseAddress(path);
  }
  const other = otherNames.get(name);
  // A leader is the larger one of his kind.
  return other
    ? parseAddress(other)
    : (subjectOf(name).skin ?? subjectOf(name.replace(/^大/, "")).skin);
}

/**
 * The drawing of the whole may still have to be fetched, so the shard is cut once it is here.
 * Building the key from the key of the whole keeps fragments of different things apart.
 */
const fragment = (whole: Drawing): Drawing =>
  placed(`fragment ${whole.key}`, ITEM_BOX, () =>
    whenHere(whole.svg(), (picture) => shard(nested(picture, [-46, -46, 92, 92]))),
  );

/**
 * A known name becomes its number, "竹节" giving "2"; any other is passed on unchanged.
 */
const headFrame = (name: string): Drawing =>
  framed(`head frame ${name}`, 160, 160, () =>
    drawItem(String(headFrames.get(name) ?? name), { kind: "headFrame" }),
  );

/**
 * "竹简" is at index 1 and becomes 2. An unknown name gives -1 + 1, which is 0, and so falls back to
 * the name itself.
 */
const chatFrame = (name: string): Drawing => ({
  ...framed(`chat frame ${name}`, 244, 122, () =>
    drawItem(String(chatFrames.indexOf(name) + 1 || name), { kind: "chatFrame" }),
  ),
  slices: [56, 66, 56, 44],
});

/**
 * The folder is part of the key, so a flag and a crest of the same name remain two pictures.
 */
function guildPiece(folder: string, name: string): Drawing {
  const isFlag = folder === "guildFlag";
  const [width, height] = isFlag ? [120, 132] : [72, 72];
  return framed(`${folder} ${name}`, width, height, () =>
    drawItem(name, { kind: isFlag ? "guildFlag" : "guildCrest" }),
  );
}

function latinIcon({ path, folders, name }: Address): Drawing | undefined {
  if (isSignKey(name)) return signPicture(name);
  // `wrap` brings a number beyond the sixteen tiles back into the list.
  if (/^game2_\d+$/.test(name)) return signPicture(TILES[wrap(numberIn(name), TILES.length)]);
  // Starts over without the prefix, because many spellings are anchored: "name_gold" would miss
  // the pattern for "gold".
  if (name.startsWith("name_")) return latinIcon({ path, folders, name: name.slice(5) });
  // A box with a digit is a chest of that rank, unless a prop bears the name.
  if (/box\d/i.test(name) && !propNamed(name))
    return itemPicture(name, { kind: "chest", rank: numberIn(name) });
  const prop = propNamed(name);
  if (prop) return propPicture(prop);
  const stem = name.replace(/[_\d].*$/, "");
  // The stem ends before the first underscore or digit, so "coin_2" is tried as "coin". After it
  // the spellings are matched against the name, and against the path only when the name tells
  // nothing.
  const key = isSignKey(stem) ? stem : (matching(name, spellings) ?? matching(path, spellings));
  if (key) return signPicture(key);
  if (!folders.includes("VQdropIcon")) return undefined;
  // An item that has a number for its icon is some present or other.
  return signPicture("giftPack");
}
