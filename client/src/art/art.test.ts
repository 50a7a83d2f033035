/*
 * Checks the painter against the game's own tables: names are gathered from sheet columns, made
 * into addresses and painted, and the results are compared by key, by SVG text or by animation
 * names. `cells` and `columnsNamed` gather the names, `drawn` and `puppet` fetch the art. The
 * first test installs the art and must stay first, because it needs a figure that nothing has
 * fetched yet. Many tests also count what they found, so that an empty list can't pass unnoticed.
 */
import { readFileSync } from "node:fs";
import { createCanvas, Path2D } from "@napi-rs/canvas";
import { beforeAll, expect, test, vi } from "vitest";
import { creature } from "../../../art/creatures";
import { bareFace } from "../../../art/creatures/portrait";
import { around, standing } from "../../../art/creatures/puppet";
import { placeNames } from "../../../art/scenes/places";
import { smileys } from "../../../art/things/smileys";
import { combatEffects } from "../../../art/effects/combat";
import { type Drawing, MetaManager, type Puppet, stillsOf } from "../../../engine";
import { readSvg } from "../../../engine/res/svg/paintSvg";
import { parseSvg } from "../../../engine/res/svg/parseSvg";
import { newPen } from "../../../engine/res/svg/pen";
import { loadTables } from "../../../tables";
import { enumItemType } from "../../message/enums";
import {
  sheetRegistry,
  TravelEventTbl,
  VQFacialExpressionTbl,
  VQFashionClothesTbl,
  VQItemTbl,
  VQMonsterTbl,
  VQSkinTbl,
} from "../tbl";
import { VQ_Drop_ICON_URL, VQResUrlEm } from "../VQDefines";
import { artPainter, installArt } from ".";

// The sheets are filled only once this hook has run. Lists for `test.each` are built earlier,
// while the tests are collected, so they carry column names as text and the tests themselves call
// `cells`.
beforeAll(() => loadTables());

/** The different texts in columns such as "VQItem.icon". */
function cells(columns: string): string[] {
  const texts = columns.split(" ").flatMap((column) => {
    const [sheet, name] = column.split(".");
    const rows = sheetRegistry().get(sheet)!.rows;
    // A cell holds one value or a list of them; wrapping it and flattening once treats both alike.
    const found = rows.flatMap((row) => [Reflect.get(row, name)].flat());
    // A misspelt or renamed column would yield no names, and the loops over them would pass
    // without checking anything.
    expect(
      found.some((cell) => typeof cell === "string"),
      column,
    ).toBe(true);
    return found.filter((cell) => cell && typeof cell === "string");
  });
  // A name used in several rows counts once. The tests for look-alikes depend on this, as a
  // repeated name would otherwise clash with its own picture.
  return [...new Set(texts)];
}

/**
 * Fetches a picture and vouches for its first still: it must exist, begin as an SVG, show no sum
 * that went wrong as NaN or undefined, and be readable by the engine's own parser. Callers go on
 * with the key or the text of the drawing.
 */
async function drawn(url: string): Promise<Drawing> {
  const art = await artPainter.picture(url);
  expect(art, url).toBeDefined();
  const drawing = stillsOf(art!)[0] as Drawing;
  const text = await drawing.svg();
  expect(text, url).toMatch(/^<svg (?!.*(NaN|undefined))/);
  parseSvg(text); // throws on what the painter does not know
  return drawing;
}

/**
 * An address that leads to no figure is not reported here; it surfaces as a TypeError where the
 * test first reads from the result.
 */
const puppet = async (url: string): Promise<Puppet> => (await artPainter.puppet(url))!;
const namesOf = ({ animations }: Puppet): string[] => animations.map(({ name }) => name);

/** Of a piece's joint, from the ground; what is above that is negative. */
function levelOf(pieces: Puppet["views"][string], name: string | undefined): number {
  // A joint's `y` counts from its parent, so the levels are added up along the chain. A light at
  // -10 on a body at -30 that has no parent gives -40. An absent name ends the chain with 0.
  const piece = pieces.find((one) => one.name === name);
  return piece ? piece.y + levelOf(pieces, piece.parent) : 0;
}

// First of all: any later test has fetched the art already.
test("once the figures are prepared, a figure that was never shown tells its own height", async () => {
  installArt();
  await MetaManager.prepareFigures();
  const url = "dynamic/skin/boss/拦门石牛";
  // The left side is evaluated before `puppet` fetches the figure, so this height can only come
  // from the preparation. Fetching the puppet first would make the test prove nothing.
  expect(MetaManager.getSpineMeta(url).height).toBe((await puppet(url)).height);
});

test.each([
  "map/tiles/tile/tomb/wall/1/5.png",
  "map/tiles/prop/brazier.png",
  "dynamic/prop/chest1.png",
])("%s is painted again as it was, after the card has lost its memory", async (url) => {
  // Both texts come from the same drawing, so `svg` must not depend on how often it was called,
  // for instance through random numbers that run on.
  const drawing = (await artPainter.picture(url)) as Drawing;
  const first = await drawing.svg();
  expect(await drawing.svg()).toBe(first);
});

// Each row holds a folder, the columns whose cells are files in it, and a pattern for the
// drawing's key. The key tells which kind of art was chosen, which the SVG text would not. The
// pattern /./ asks only for a key that is not empty.
test.each([
  [VQ_Drop_ICON_URL, "VQAntique.pic", /magicWeapon/],
  [VQ_Drop_ICON_URL, "VQArtifact.pic", /artifact/],
  [VQ_Drop_ICON_URL, "VQLingbao.pic", /lingbao/],
  [VQ_Drop_ICON_URL, "VQCollectible.icon", /cells/],
  [VQ_Drop_ICON_URL, "VQPetEquipment.icon", /petEquipment/],
  [VQ_Drop_ICON_URL, "VQEquipment.icon VQCurrency.icon VQAdventure.icon", /^(item|sign|prop) /],
  [
    VQ_Drop_ICON_URL,
    "VQSkin.icon VQMonsterGroup.featureInfoPic VQExploreSideFB.pic",
    /^(face|head) /,
  ],
  [VQResUrlEm.immortalModeIconUrl, "VQExploreEventFuYuan.fuYuanLogo", /^face /],
  ["dynamic/icon/", "VQSkin.uiCardPic VQTeamChapter.bigmonsterpic", /^full /],
  [
    "dynamic/icon/VQfunctionIcon/",
    "VQGamePanel.icon VQFunctionOpen.icon VQOutput.icon VQProp.icon",
    /./,
  ],
  ["dynamic/icon/skill/", "VQSkillClient.icon VQBuff.icon", /./],
  ["dynamic/icon/VQiconQualityBg/", "VQQuality.pic", /^quality frame/],
  [VQResUrlEm.npcHeadIcon, "VQNpc.icon VQHead.head_id", /^head /],
  ["dynamic/VQplayer/headFrame/", "VQHeadFrame.frame_id", /^head frame/],
  ["dynamic/VQplayer/chatbg/", "VQChatBg.ChatBg_id", /^chat frame/],
  ["dynamic/VQplayer/title/", "VQHeadTitle.title_id", /^band \S+ /],
  ["dynamic/vqdog/furniture/", "VQPartnerInteractFurniture.picture", /^prop /],
  [VQResUrlEm.weaponSlotResUrl, "VQWeaponAppearance.slotRes", /^weapon /],
  // The spade's blade is the item's.
  [VQ_Drop_ICON_URL, "VQWeaponAppearance.icon", /^weapon icon|^item 铁锹/],
  [
    "dynamic/ui/",
    "VQMainLevel.battleBg VQRoom.bg VQArea.back_pic VQTomb.res",
    /^place [a-z]+-[a-z]+$/,
  ],
])("%s draws %s as what they are", async (folder, columns, kind) => {
  for (const cell of cells(columns)) {
    const { key } = await drawn(folder + (cell.endsWith(".png") ? cell : `${cell}.png`));
    expect(key, cell).toMatch(kind);
  }
});

/** Every column of any sheet whose name matches, as "Sheet.column". */
function columnsNamed(pattern: RegExp): string[] {
  // Column names are read off the first row, so a column missing there is not found. A column
  // counts if at least one row has a text in it, or a list that begins with a text.
  return [...sheetRegistry()].flatMap(([sheet, { rows }]) =>
    Object.keys(rows[0] ?? {})
      .filter((name) => pattern.test(name))
      .filter((name) => rows.some((row) => typeof [Reflect.get(row, name)].flat()[0] === "string"))
      .map((name) => `${sheet}.${name}`),
  );
}

test("no picture column of any sheet falls through to the stand-in", async () => {
  // The lookahead drops names that contain "des" or end in "effect". Of the words after it only
  // "head" must stand at the end; the others may stand anywhere, in upper or lower case.
  const columns = columnsNamed(/^(?!.*(des|effect$)).*(icon|pic|img|image|bg|head$)/i);
  expect(columns.length).toBeGreaterThan(200);
  for (const cell of cells(columns.join(" "))) {
    // Adds the ending where it is missing and leaves it single where it is there: "a" and "a.png"
    // both become "a.png".
    const url = `dynamic/VQDogPlace/${cell.replace(/(\.png)?$/, ".png")}`;
    expect(await artPainter.picture(url), cell).toBeDefined();
  }
});

test("every item and errand has a picture; a bare character stands for none but titles", async () => {
  const titles = cells("VQHeadTitle.title_name");
  const lettered = [];
  const things = cells("VQItem.icon VQExplorationTask.pic VQRoleTalent.icon VQArtifactTalent.icon");
  // Names that are also titles are left out, since their pictures may rightly show characters.
  for (const icon of things.filter((name) => !titles.includes(name))) {
    const drawing = await drawn(`${VQ_Drop_ICON_URL}${icon}.png`);
    if ((await drawing.svg()).includes("<text") && drawing.key.startsWith("item"))
      lettered.push(icon);
  }
  // Comparing the list itself makes a failure name every lettered item at once. The count keeps a
  // nearly empty item table from passing.
  expect([lettered, VQItemTbl.getAllCfg().length > 500]).toEqual([[], true]);
});

test("a bare character stands for nobody and nothing on the dog's map", async () => {
  for (const { type, special_resources, task_title } of TravelEventTbl.getAllCfg()) {
    const drawing = await drawn(`ui://VQTravel/xjmh_icon${type}${special_resources ?? ""}`);
    expect(await drawing.svg(), task_title).not.toContain("<text");
  }
});

test("every enemy stands in a picture as he fights, a boss too", async () => {
  for (const { res } of VQSkinTbl.getAllCfg()) {
    // Takes the part after "monster/" or "boss/"; skins from other folders give undefined and are
    // skipped.
    const enemy = /^(monster|boss)\/(.+)$/.exec(res)?.[2];
    if (!enemy) continue;
    const { key } = await drawn(`dynamic/figure/monster/${enemy}.png`);
    expect(key).toBe((await drawn(`dynamic/skin/${res}.png`)).key);
  }
});

test("clothes look in the bag as they are worn", () => {
  const items = VQItemTbl.getAllCfg().filter(({ type }) => type === enumItemType.tp_14);
  // Clothes without a row in the fashion sheet give undefined here, which fails against the item's
  // icon.
  const worn = items.map(({ id }) => VQFashionClothesTbl.getCfg(id)?.icon);
  expect(items.map(({ icon }) => icon)).toEqual(worn);
});

test.each([
  "VQItem.icon VQCurrency.icon",
  "VQArtifact.pic VQAntique.pic VQLingbao.pic VQHorcrux2.pic",
  "VQEquipment.icon",
  "VQPetEquipment.icon",
  "VQSuperWeapon.icon",
])("of %s no two look alike", async (columns) => {
  // From a picture's SVG text to the name that had it first, so a failure shows both names of a
  // pair. Names are compared within one row of the list, not across rows.
  const named = new Map<string, string>();
  for (const name of cells(columns)) {
    const picture = await (await drawn(`${VQ_Drop_ICON_URL}${name}.png`)).svg();
    expect(named.get(picture), name).toBeUndefined();
    named.set(picture, name);
  }
});

test("no two monsters of the lands look alike", async () => {
  const seen = new Map<string, string>();
  for (const { id, name, skin } of VQMonsterTbl.getAllCfg()) {
    // Keeps ids up to 1306 whose last two digits are at most 6: 1206 stays, 1207 and 1307 go.
    if (id > 1306 || id % 100 > 6) continue;
    const { views } = await puppet(VQResUrlEm.skillBaseUrl + VQSkinTbl.getCfg(skin)!.res);
    // Only the pictures of the first view are compared, joined into one text. Two monsters may
    // share pieces as long as one picture differs; a mere difference in where the pieces stand
    // doesn't count.
    const pieces = Object.values(views)[0].flatMap(({ picture }) => picture ?? []);
    const look = (await Promise.all(pieces.map((piece) => (piece as Drawing).svg()))).join("");
    expect(seen.get(look), name).toBeUndefined();
    seen.set(look, name);
  }
  expect(seen.size).toBe(78);
});

test("every skin is drawn, and has the figures' animations and both hit points", async () => {
  const actions = "idle idle2 run die behit attack_1 attack_claw attack_spell claw_fall".split(" ");
  const withoutBack = [];
  for (const res of new Set(VQSkinTbl.getAllCfg().map((row) => row.res))) {
    const skin = await puppet(VQResUrlEm.skillBaseUrl + res);
    const names = namesOf(skin);
    for (const { picture } of Object.values(skin.views).flat())
      if (picture && "svg" in picture) parseSvg(await picture.svg());
    // Further animations are allowed; these are the ones a skin may not lack. Those ending in "_b"
    // are only collected below, so that the one exception can be named at the end.
    expect(names, res).toEqual(
      expect.arrayContaining([...actions.map((name) => `${name}_a`), "run_a2", "tuiche_a"]),
    );
    if (!actions.every((name) => names.includes(`${name}_b`))) withoutBack.push(res);
    // Up is negative, so both hit points must lie above the ground. The three answers are compared
    // together to show which of them failed.
    expect([skin.height > 40, skin.points.hit_a[1] < 0, skin.points.hit_b[1] < 0], res).toEqual([
      true,
      true,
      true,
    ]);
    // Beams of light end on the figure, and not on the ground beside it.
    for (const pieces of Object.values(skin.views))
      if (pieces.some(({ name }) => name === "light"))
        expect(levelOf(pieces, "light"), res).toBeLessThan(-20);
    // An animation whose view holds no picture would play, but show nothing.
    for (const { view } of skin.animations)
      expect(
        skin.views[view].some((piece) => piece.picture),
        res,
      ).toBe(true);
  }
  // Fails both when another skin lacks a "_b" animation and when this one gains them all.
  expect(withoutBack).toEqual(["person/洞穴商贩"]);
});

test("the skeleton columns of the other sheets name figures and things", async () => {
  // Finds names that contain "spine", end in "skeleton", or are exactly "modelRes" or "skinRes" in
  // any case.
  const columns = columnsNamed(/spine|skeleton$|^(model|skin)res$/i).join(" ");
  // Some of these cells go on with the names of animations.
  for (const res of cells(columns).filter((cell) => !/^(idle|die|run|attack)/.test(cell))) {
    const { views } = await puppet(VQResUrlEm.skillBaseUrl + res);
    const keys = Object.values(views)[0].flatMap(({ picture }) => picture?.key ?? []);
    expect(keys[0], res).not.toMatch(/^(animal [a-z]|effect )/);
  }
});

test("an escort's cart that has been stopped shows it", async () => {
  for (const spine of cells("VQGuildEscortgoods.spine")) {
    const { views, animations } = await puppet(VQResUrlEm.slgSpine + spine);
    // Leads from an animation to its view and on to the pictures there; joints without a picture
    // don't count. The view of "run2_a" must hold more of them than that of "run_a".
    const piecesIn = (name: string) =>
      views[animations.find((one) => one.name === name)!.view].flatMap((one) => one.picture ?? []);
    expect(piecesIn("run2_a").length, spine).toBeGreaterThan(piecesIn("run_a").length);
  }
});

test("the effects of fights have the animations a and b, with both labels", async () => {
  for (const name of cells(
    "VQSkillClient.castVFX VQSkillClient.hitVFX VQSkillClient.campVFX VQBullet.loopVFX VQBuff.buffVFX",
  )) {
    const effect = await puppet(VQResUrlEm.combatVFX + name);
    // The list must match exactly, so an effect of the form "ward", with its four animations, has
    // no place in these columns.
    expect(namesOf(effect), name).toEqual(["a", "b"]);
    const { seconds, labels } = effect.animations[0].motion;
    expect(Object.keys(labels ?? {}), name).toEqual(["launch", "hit"]);
    expect(labels?.hit, name).toBeLessThan(seconds);
    // The second part of a name is its form, as "spark" in "fire_spark", and must have an entry
    // among the combat effects.
    expect(combatEffects, name).toHaveProperty(name.split("_")[1]);
  }
});

test.each([
  ["dynamic/skin/altar/dixue/dz_ui_dixiadongfu02", ["idle1_a", "idle2_a", "idle3_a", "idle4_a"]],
  ["dynamic/skin/altar/dixue/dz_ui_dixiadongfu01", ["idle1_a", "idle4_a", "idle01_a", "idle18_a"]],
  [VQResUrlEm.slgWheelBarrow, ["idle_a", "run_a", "run2_a", "idle5_a"]],
  ["dynamic/combatVFX/common/hudun", ["start_a", "start_b", "idle_a", "idle_b"]],
  ["dynamic/uieffect/fashion/落花", ["shuye"]],
  ["dynamic/uieffect/fate/tx_fengshuiluopan", ["idle2", "idle8"]],
  ["dynamic/skin/partner/partner1/dz_p_1_100_gouzi", ["idle2_a", "idle5_b"]],
])("%s has the animations that its callers look for", async (url, names) => {
  expect(namesOf(await puppet(url))).toEqual(expect.arrayContaining(names));
});

test.each(["石鳄", "赤蝎"])("the bar over an awakened %s hides no crown and no tail", (pet) => {
  const { height, pieces } = creature(pet, { stage: 3 }).front;
  const raised = pieces.filter(({ name }) => name === "crown" || name === "tail");
  // `around` gives a box whose second number is its upper edge, negative above the ground. With a
  // top of -120 the height must be at least 120.
  const [, top] = around(raised.map((piece) => standing(pieces, piece)));
  expect(height).toBeGreaterThanOrEqual(-top);
});

test("the face of an awakened pet fills its cell like those of the others", () => {
  const side = (stage: 2 | 3) => {
    const picture = bareFace(creature("吞云天犬", { stage }));
    // Takes the third number of the viewBox, its width. The wider the box, the smaller the face in
    // a cell of fixed size: if stage 2 needs 100, stage 3 must stay below 120.
    return Number(/viewBox="\S+ \S+ (\S+) /.exec(picture)![1]);
  };
  expect(side(3)).toBeLessThan(1.2 * side(2));
});

test.each(["长明金灯", "金葫芦仙藤"])("%s is all face, and fills its cell with it", (name) => {
  const figure = creature(name);
  const [, , width, height] = figure.front.pieces.find((piece) => piece.name === "body")!.box;
  const side = Number(/viewBox="\S+ \S+ (\S+) /.exec(bareFace(figure))![1]);
  expect(side).toBeLessThan(1.4 * Math.max(width, height));
});

test("the shared pictures and the published lists of emoji are all drawn", async () => {
  // The path is relative, so the tests must be started from the folder that holds `client`.
  const list = (path: string): string[] =>
    JSON.parse(readFileSync(`client/public/dynamic/emojiAni/${path}`, "utf8"));
  expect(list("list.json")).toEqual(
    VQFacialExpressionTbl.getAllCfg().map(({ name }) => `${name}.json`),
  );
  expect(list("expression/img.json")).toEqual(Object.keys(smileys).map((name) => `${name}.png`));
  for (const name of list("list.json")) await drawn(`dynamic/emojiAni/${name}`);
  // Only single pictures have a file ending. Folders are passed over, and so is the cart, which is
  // a skeleton without an ending.
  for (const url of Object.values(VQResUrlEm)) if (/\.\w+$/.test(url)) await drawn(url);
  for (const url of [
    "ui://VQMain/img_n7",
    "ui://VQHeadTitle102/Effect",
    "ui://VQEffectBossBoom/Effect",
    "ui://VQAntiqueBigLight/BigLight",
    "ui://VQAntiqueBigLight3/BigLight3",
    "ui://Effect/VQBossHPBarEffect",
    "dynamic/ui/uibg/pushgiftpackbg.png",
  ])
    await drawn(url);
});

test("nothing shines through a place, which may fill the screen", async () => {
  // Node has neither `document` nor `Path2D`, which the painter needs for its canvas, so the
  // native canvas package lends both.
  vi.stubGlobal("document", { createElement: () => createCanvas(1, 1) });
  vi.stubGlobal("Path2D", Path2D);
  const clear = [];
  for (const name of placeNames) {
    const { isSolid, svg } = await drawn(`dynamic/ui/uibg/${name}.jpg`);
    const pen = newPen(54, 120);
    readSvg(await svg())(pen, [0, 0, 54, 120]);
    const { data } = pen.getImageData(0, 0, 54, 120);
    // Pixels are stored as four bytes, red, green, blue and alpha, so every fourth one, at 3, 7,
    // 11, is an alpha; below 255 something shines through. Only drawings that claim to be solid
    // are held to it.
    if (isSolid && data.some((value, at) => at % 4 === 3 && value < 255)) clear.push(name);
  }
  expect(clear).toEqual([]);
});
