/*
 * Drives the artifact rules and screens, largely through a running server. A typical test starts a
 * fighter with chosen stock, sends commands or taps texts on the screen, and compares the client's
 * copy in `DC.selfVo` with the server's `player.data`. When a test edits a piece in `player.data`,
 * a command follows before the client relies on the change, since its answer brings the news.
 * `until` waits for a condition, while `play` lets a set time pass for animations and repeated
 * taps.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { lookCloser } from "../../../../server/features/artifacts/identifying";
import { grant } from "../../../../server/players";
import type { Player } from "../../../../server/Player";
import { eCmdType } from "../../../message/commands";
import { ArtifactType, GrowthLine, IdentifyAction } from "../../../message/enums";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQArtifactSignTbl, VQArtifactTbl, VQPrivilegeTbl, VQPropTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { getHeroSkills } from "../combat/combat-player/heroSkills";
import { getLineProps } from "../VQProp/growthLines";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { waysOf } from "../VQTips/ways";
import { collectionWorth, pieceProps } from "./rules";
import { VQAntiqueMgr } from "./VQAntiqueMgr";
import { ZhiBaoDiffType } from "./zhiBao";
import { diffZhiBao } from "./VQZhiBaoStarUpView";

const [BELL, BOX, JADE, TALLY, TREE] = [4011, 4012, 4013, 4023, 4101];
/**
 * Where a piece and its own fragment are both named here, their ids lie 500 apart: 4013 and 4513,
 * 4023 and 4523, 4101 and 4601.
 */
const [CLAY, GENERAL_SHARD, JADE_SHARD, TALLY_SHARD, TREE_SHARD] = [634, 614, 4513, 4523, 4601];
const [GOBLET_SHARD, WHOLE_SHARD] = [4573, 4563];
const MIRROR = 633;
const [CLAY_DOG, CLAY_DOG_SHARD, TOP_GENERAL] = [4105, 4605, 617];
const SHELF = 1329;

const owned = (id: number) => DC.selfVo.vq_artifact.artifactArr[id];
/**
 * A string, so that a value kept from before is not changed along with the player's data and can
 * be compared by content.
 */
const propsOf = (player: Player) => JSON.stringify(getLineProps(GrowthLine.Artifact, player.data));

/**
 * Each command is awaited, because collecting settles the result that identifying has left on the
 * piece.
 */
async function identify(id: number): Promise<void> {
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Identify, id]);
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Collect, id]);
}

/** The first chapter's three, on their shelf. */
async function keepSuit(): Promise<void> {
  for (const id of [BELL, JADE]) await identify(id);
  // The box is collected without being identified first, unlike the other two.
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Collect, BOX]);
}

/**
 * The pause lets the reward window go, so that the next tap meets the screen beneath it.
 */
async function closeRewards(): Promise<void> {
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  await play(400);
}

/**
 * The given stock is spread last, so a test can add items or replace the count of one of the three
 * pieces.
 */
const collector = (stock = {}) =>
  startFighter({ shipGrade: 30, cLv: 10, stock: { [BELL]: 1, [BOX]: 1, [JADE]: 1, ...stock } });

test("a find comes by itself, is wiped clean, makes the hero stronger, and stays after a restart", async () => {
  const running = await startFighter({ shipGrade: 30, cLv: 10 });
  const { player } = running;
  player.send(grant(player, [[4022, 2]]));
  await closeRewards();
  await until("擦亮鉴定");
  // Read once the find has arrived but before it is identified, so the later comparison measures
  // what identifying and collecting bring.
  const power = DC.selfVo.combatPower;
  await play(900);
  tapText("擦亮鉴定");
  tapText("擦亮鉴定"); // an impatient thumb asks once
  await until("收下");
  await play(1500);
  // One of the two copies is used up. The `oldScore` of 0 says that a first result waits to be
  // collected; -1 further down says that none waits.
  expect(owned(4022)).toMatchObject({ num: 1, oldScore: 0 });
  expect(textsOnScreen()).toContain("看清楚了");
  tapText("收下");
  tapText("收下");
  // The second copy follows.
  await tapThrough("擦亮鉴定");
  await until("收下");
  await play(1500);
  tapText("收下");
  await play(1500);
  expect(owned(4022)).toMatchObject({ num: 0, oldScore: -1 });
  // Once both copies are settled, the stock holds ten of this piece's own fragments.
  expect(DC.getItemCostNum(4522)).toBe(10);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  expectSameStock(player);

  // Taken out before the restart, because afterwards `owned` reads the record that the server has
  // loaded anew.
  const { score, signs } = owned(4022);
  await restartServer(running);
  expect(owned(4022)).toMatchObject({ score, signs });
});

test("a find whose result was lost with the line shows it when the line is back", async () => {
  const { player, network } = await startFighter({ shipGrade: 30, cLv: 10 });
  player.send(grant(player, [[4022, 1]]));
  await closeRewards();
  await until("擦亮鉴定");
  await play(900);
  tapText("擦亮鉴定");
  // The condition looks at the server's data: a count of 0 proves that the request was carried
  // out. Cutting the line only now loses the answer and not the request.
  await until(() => player.data.vq_artifact.artifactArr[4022].num === 0);
  network.cut();
  await until("看清楚了");
  await play(1500);
  tapText("收下");
  await until(() => owned(4022).oldScore === -1);
});

test("whoever leaves a find under its dust is left in peace with the others, until he comes again", async () => {
  await collector({ [TALLY]: 1 });
  // On the first visit closing the find brings up a second window, which has to be closed as well;
  // on the next visit the find comes up alone.
  for (const hasStory of [true, false]) {
    JumpView.openNamed("VQStoryAntiqueBagView", ArtifactType.Normal);
    const shelves = await opened(UINameConst.VQStoryAntiqueBagView);
    tap((await opened(UINameConst.VQGetNewArtifactView)).ui.m_mask);
    if (hasStory) tap((await opened(UINameConst.VQGetNewArtifact2View)).ui.m_mask);
    // Long enough for a further popup to show itself if one were coming. The shelves must still be
    // the top page.
    await play(2000);
    expect(FGUIManager.ins.topPageName).toBe(shelves.ui.name);
    shelves.close();
    await play(400);
  }
});

test("a collection is worth no less while a poorer copy's result waits", () => {
  const kept = OneArtifactData.with({ id: TALLY, score: 80, oldScore: -1 });
  // The new copy's 40 waits while 80 is the score from before. Worth has to follow the 80, just as
  // it does for the settled record above.
  const waiting = OneArtifactData.with({ id: TALLY, score: 40, oldScore: 80 });
  const worth = (piece: OneArtifactData) =>
    collectionWorth({ artifactArr: { [TALLY]: piece }, suitDic: {} });
  // Two worths of zero would also be equal, so the comparison needs a positive one to mean
  // something.
  expect(worth(kept)).toBeGreaterThan(0);
  expect(worth(waiting)).toBe(worth(kept));
  expect(VQAntiqueMgr.getArtifactPropOffset(waiting, 1)).toEqual(
    VQAntiqueMgr.getArtifactPropOffset(kept, 1),
  );
});

test("from the lineup to the shelf: a piece rises in level and star, and the suit pays once", async () => {
  const { player } = await collector({ [CLAY]: 60, [JADE_SHARD]: 10, MONEY: 500_000 });
  await keepSuit();
  JumpView.jump(SHELF);
  await tapThrough("竹溪");
  // Taken before the suit's gift, the star and the levels, and compared at the end on the server's
  // side.
  const before = propsOf(player);
  await tapThrough("领集齐礼");
  await closeRewards();
  expect(DC.selfVo.vq_artifact.suitDic[1].hasTakenReward).toBe(true);

  const bag = await opened(UINameConst.VQStoryAntiqueBagView);
  expect(bag.ui.m_lab_price.text).toContain("3/9件"); // as on the shelves, one of them a tale
  bag.onSuitArtifactClicked(1, JADE);
  const view = await opened(UINameConst.VQAntiqueStarUpView);
  expect(view.ui.m_c1.selectedIndex).toBe(1); // it has a star to gain
  tap(view.ui.m_btn_up);
  await play(900);
  expect(owned(JADE).star).toBe(1);
  (await opened(UINameConst.VQArtifactUpView)).close();
  // Page 1 raised the star with this same button; page 0 makes it raise the level.
  view.ui.m_c1.selectedIndex = 0;
  for (let taps = 0; taps < 3; taps++) {
    tap(view.ui.m_btn_up);
    await play(300); // a hurried thumb
  }
  // Three taps, 300 ms apart, give exactly three levels: none is swallowed and none counts twice.
  expect(owned(JADE)).toMatchObject({ lv: 3, star: 1 });
  // The guard against double taps must be released again after the last answer, or the button
  // would stay dead.
  expect(view.canClick).toBe(true);
  expect(propsOf(player)).not.toBe(before);
  expectSameStock(player);
});

test("at its last star a piece wakes up, once, and is worth more to the hero", async () => {
  const { player } = await collector({ 632: 10, MONEY: 200_000, [TREE]: 1 });
  await keepSuit();
  // Skips the long climb by setting the last star on the server, where the awakening will be
  // decided.
  player.data.vq_artifact.artifactArr[JADE].star = 10;
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Seen, JADE]); // brings the news
  const before = propsOf(player);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.antiqueUp);
  // The red dot count reaches 1 when the client knows that this piece can wake up.
  await until(() => calls() === 1);
  JumpView.openNamed("VQAntiqueStarUpView", owned(JADE));
  const view = await opened(UINameConst.VQAntiqueStarUpView);
  view.ui.m_c1.selectedIndex = 1;
  const { cells: lines } = view.ui.m_list_prop;
  // Copied as plain texts before the awakening, because the same cells are redrawn by it. What
  // they promised as next must then be what they show as current.
  const told = lines.map(({ m_next }) => m_next.text);
  await tapThrough("开光");
  await until("开光成功");
  expect(lines.map(({ m_value }) => m_value.text)).toEqual(told);
  expect(owned(JADE).isAwakening).toBe(true);
  expect([632, JADE_SHARD].map((id) => DC.getItemCostNum(id))).toEqual([0, 0]);
  expect(propsOf(player)).not.toBe(before);
  expect(view.ui.m_btn_up.grayed).toBe(true);
  // Awake, the piece has nothing more to ask for, so its red dot has to go out.
  await until(() => calls() === 0);
  expectSameStock(player);

  // The list of a top treasure tells what it has gained by that, too.
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Collect, TREE]);
  // The star and the awakening are set straight on the server's record, after collecting has
  // settled the piece.
  Object.assign(player.data.vq_artifact.artifactArr[TREE], { star: 25, isAwakening: true });
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Seen, TREE]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQZhiBaoStarUpView, { args: TREE });
  const { m_list_prop } = (await opened(UINameConst.VQZhiBaoStarUpView)).ui;
  // Compared with the rule's own result for the same record, so a line that left out the awakening
  // would differ.
  expect(m_list_prop.cells.map(({ m_value }) => m_value.text)).toEqual(
    pieceProps(owned(TREE)).map(([key, value]) => VQPropTbl.convertPropValueToText(key, value)),
  );
});

test("one tap raises a whole land as far as clay and grade allow", async () => {
  const { network } = await collector({ [CLAY]: 20, MONEY: 100_000 });
  await keepSuit();
  for (const id of [BELL, JADE]) VQAntiqueMgr.inst.raise(id, true); // none waits for the other's answer
  await until(() => owned(BELL).lv === 1 && owned(JADE).lv === 1);
  JumpView.jump(SHELF);
  await tapThrough("竹溪");
  const told = notices();
  // While the line is held, the rise of the whole land is unanswered, and the single raise below
  // falls into that gap. The one notice expected afterwards shows that it caused no message of its
  // own.
  network.isHeld = true;
  await tapThrough("一键升");
  VQAntiqueMgr.inst.raise(BELL, true); // before the answer
  network.isHeld = false;
  await until("满架生光");
  expect(told).toEqual([expect.stringMatching("^用去")]);
  expect(owned(BELL).lv).toBeGreaterThan(1);
  // The clay is spread over the pieces: their levels may differ by one at most, instead of one
  // piece taking it all.
  expect(Math.abs(owned(BELL).lv - owned(JADE).lv)).toBeLessThanOrEqual(1);
  expect(VQAntiqueMgr.inst.isOneKeyLvup).toBe(false);
  // The success window has to be gone before the button beneath it can be tapped again.
  FGUIManager.ins.closePanel(UINameConst.VQAntiqueLvupSucessView.uiName);
  await tapThrough("一键升");
  expect(told.at(-1)).toBe("这里眼下没有能升级的宝物");
});

test("a whole suit lights its skill, a top treasure goes along: both are in the hero's fight", async () => {
  const { player } = await collector({ [TREE_SHARD]: 60 });
  await keepSuit();
  JumpView.jump(SHELF);
  await tapThrough("宝墙", "熄灯", "点亮");
  // The first try is refused, since no whole suit has been chosen for the lamp yet; the next line
  // picks one and tries again.
  await until("还差一整套古董");
  await tapThrough("晚饭香", "点亮");
  await until("墙上亮了一盏");
  await closeRewards();

  const bag = await opened(UINameConst.VQStoryAntiqueBagView);
  const calls = VQReddotManager.ins.getReddotCount(VQReddotConst.antiqueUp);
  // One call from the normal pieces, and a red mark on the other tab, where the tree can be made
  // from its 60 fragments.
  expect([calls, bag.ui.m_tab_best.m_red.visible]).toEqual([1, true]);
  bag.onSuitArtifactClicked(0, TREE); // a preview, and its fragments suffice
  await tapThrough("合成");
  await closeRewards();
  await tapThrough("请回家");
  await until(() => owned(TREE)?.num === 0);
  await play(900);
  bag.onSuitArtifactClicked(0, TREE);
  await until("出战");
  await play(400);
  tapText("出战");
  await play(150);
  tapText("撤下"); // the second half of a double tap
  await play(300);
  const skills = getHeroSkills(player.data).map(({ id }) => id);
  // The tree's skill is still here although the button was tapped twice, so the second tap did not
  // take it down again.
  expect(skills).toEqual(expect.arrayContaining([63610, 62010]));
  // Server and client each work out the skills from their own data and must agree, in the same
  // order.
  expect(getHeroSkills(DC.selfVo).map(({ id }) => id)).toEqual(skills);
  // After the pause the same button is meant seriously, and the piece leaves the fight.
  await tapThrough("撤下");
  expect(DC.selfVo.artifactFightArr).toEqual([]);
});

test("the way of a top treasure's fragment leads to its shelf, where general ones make it and its stars", async () => {
  const stock = { [TOP_GENERAL]: 61, [MIRROR]: 1, MONEY: 20_000 };
  await startFighter({ shipGrade: 30, cLv: 10, stock });
  FGUITipsManager.ins.showVQTips(CLAY_DOG_SHARD, { isSelf: true });
  await tapThrough("前往");
  const bag = await opened(UINameConst.VQStoryAntiqueBagView);
  // The way has to open the shelf of the right type and the right land, not just the window.
  expect([bag._type, bag.region]).toEqual([ArtifactType.Best, 1]);
  await tapThrough("小黄陶俑", "换残片", "兑换");
  await closeRewards();
  await tapThrough("合成");
  await closeRewards();
  await tapThrough("请回家");
  await until(() => owned(CLAY_DOG)?.num === 0);
  await play(900);
  await tapThrough("小黄陶俑", "换残片", "兑换");
  await closeRewards();
  await tapThrough("来历", "升星"); // whose price is seen first
  // The first tap on this button only opens the window with the price, so no star may be gained
  // yet.
  expect(owned(CLAY_DOG).star).toBe(0);
  await tapThrough("升星");
  await until(() => owned(CLAY_DOG).star === 1);
  const { m_list_prop, m_lab_skill, m_cost, m_btn_up } = (
    await opened(UINameConst.VQZhiBaoStarUpView)
  ).ui;
  // The first star raises all that it gives but the last.
  expect(m_list_prop.cells.map(({ m_arrow }) => m_arrow.selectedIndex)).toEqual([2, 2, 2, 0]);
  // The price stays above the buttons, however long the skill's words are.
  m_lab_skill.text = "灯还亮着呢。".repeat(12);
  // Both points are turned into global coordinates, as the two need not share a parent. The lower
  // edge of the price must lie above the upper edge of the button.
  expect(m_cost.localToGlobal(0, m_cost.height).y).toBeLessThan(m_btn_up.localToGlobal(0, 0).y);
  // The two exchanges have used all 61 general fragments, and making the piece and its first star
  // has used all they gave.
  expect([TOP_GENERAL, CLAY_DOG_SHARD].map((id) => DC.getItemCostNum(id))).toEqual([0, 0]);

  // The last of its privileges is in view when it comes.
  owned(CLAY_DOG).star = 25;
  JumpView.openNamed("VQZhibaoStarUpSuccessView", [CLAY_DOG, 24]);
  await opened(UINameConst.VQZhibaoStarUpSuccessView);
  // The last id in the list is the newest privilege. Its words must be on the screen without
  // scrolling.
  const newest = VQArtifactTbl.getCfg(CLAY_DOG)?.star_skill?.at(-1) ?? 0;
  expect(textsOnScreen()).toContain(VQPrivilegeTbl.getCfg(newest)?.desc);
});

// The two cases differ in what a top means: the tally has levels, stars and awakening, while the
// box has only its full score.
test.each([
  { id: TALLY, lv: 10, star: 10, score: 100, isAwakening: true },
  { id: BOX, lv: 0, star: 0, score: 100, isAwakening: false },
])("the preview of piece $id tells what it gives at its top", async (top) => {
  await startFighter();
  const { id } = top;
  Object.assign(FGUITipsManager.ins.getData(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL), { id }).show();
  const { ui } = await opened(UINameConst.VQTipsArtifactView);
  // `Number` turns a text with a percent sign into NaN, so this comparison fits only pieces whose
  // properties are shown as plain numbers.
  const told = ui.m_list_prop.cells.map((cell) => Number(cell.m_value.text));
  expect(told).toEqual(pieceProps(top).map(([, value]) => value));
});

test("general fragments fill what the next star lacks, and no more, once the piece is found", async () => {
  await collector({ [TALLY]: 1, [GENERAL_SHARD]: 50, [WHOLE_SHARD]: 60 });
  // Gives one entry for each way that leads to the shelf. An item without such a way yields an
  // empty list and fails the comparison, instead of passing as open.
  const isClosed = (shard: number) =>
    waysOf(shard).flatMap(({ panel, closed }) => (panel === SHELF ? [closed !== undefined] : []));
  // Enough of its own make the piece on the same shelf.
  expect([TALLY_SHARD, GOBLET_SHARD, WHOLE_SHARD].map(isClosed)).toEqual([
    [false],
    [true],
    [false],
  ]);
  await identify(TALLY);
  JumpView.openNamed("VQAntiqueStarUpView", owned(TALLY));
  const view = await opened(UINameConst.VQAntiqueStarUpView);
  // Read before the exchange, from the same cost that fills in the default number. The tally has
  // no fragments of its own yet, so what it lacks is the whole amount.
  const need = VQAntiqueMgr.getAntiqueUpCost(TALLY).find(([key]) => key === TALLY_SHARD)![1];
  tap(view.ui.m_btn_change);
  await tapThrough("兑换");
  expect(DC.getItemCostNum(TALLY_SHARD)).toBe(need);
  // One general fragment is paid for each one gained, and what the star does not need stays in
  // stock.
  expect(DC.getItemCostNum(GENERAL_SHARD)).toBe(50 - need);
});

test("a closer look never finds what would lower the worth for good", async () => {
  const { player } = await collector();
  await identify(JADE);
  const piece = player.data.vq_artifact.artifactArr[JADE];
  const firstSigns = [...piece.signs];
  // Each of the 200 looks starts again from a copy of the first marks, so that what one look adds
  // cannot influence the next. Only the marks behind the first ones are gathered.
  const found = Array.from({ length: 200 }, () => {
    piece.signs = [...firstSigns];
    lookCloser(player, piece);
    return piece.signs.slice(firstSigns.length);
  }).flat();
  // Without enough finds the check below would pass on an empty list.
  expect(found.length).toBeGreaterThan(20);
  // 10_000 is a multiplier of 1; a mark below it would lower the worth.
  expect(found.filter((id) => VQArtifactSignTbl.getCfg(id)!.mult < 10_000)).toEqual([]);
});

test("the mirror is kept where it would show nothing new", async () => {
  const { player } = await collector({ [MIRROR]: 2 });
  await identify(JADE);
  const piece = player.data.vq_artifact.artifactArr[JADE];
  // With a full score and these four marks a further look has nothing to add, so the server
  // refuses and both mirrors stay.
  Object.assign(piece, { score: 100, signs: [106, 202, 204, 101] });
  const again = () => ask(eCmdType.artifactIdentify, [IdentifyAction.Again, JADE]);
  expect((await again()).refusal).toContain("看全了");
  expect(DC.getItemCostNum(MIRROR)).toBe(2);
  // With one mark taken away there is something to find again, and the same request now costs a
  // mirror.
  piece.signs.pop();
  await again();
  expect(DC.getItemCostNum(MIRROR)).toBe(1);
});

test("a piece that waits is wiped for nothing, also from its companion's table; the mirror tells what it changed", async () => {
  const { player } = await collector({ [MIRROR]: 1 });
  await identify(JADE);
  JumpView.openNamed("VQAntiqueStarUpView", owned(JADE));
  const view = await opened(UINameConst.VQAntiqueStarUpView);
  tap(view.ui.m_list_yuPian.cells[0]);
  const popup = await opened(UINameConst.VQGetNewArtifactView);
  // The companion opened from the jade's window still has its one copy waiting, so the popup
  // offers to identify it.
  expect([popup.ui.m_btn_active.title, owned(BELL).num]).toEqual(["擦亮鉴定", 1]);
  tap(popup.ui.m_mask);
  await play(600);

  const piece = player.data.vq_artifact.artifactArr[JADE];
  // A full score cannot be beaten, which fixes the first half of the message expected below.
  piece.score = 100;
  // Whether the mirror finds another mark is left open. The count from before decides which ending
  // the message must have.
  const marks = piece.signs.length;
  await ask(eCmdType.artifactIdentify, [IdentifyAction.Seen, JADE]); // brings the news
  await tapThrough("再鉴定");
  expect(textsOnScreen()).not.toContain("出土了"); // he has long had it
  await tapThrough("用镜再照 x1");
  await until("看清楚了");
  const note = "没有更高，仍按完整度100算" + (piece.signs.length > marks ? "，又看出一处印记" : "");
  expect([textsOnScreen().includes(note), DC.getItemCostNum(MIRROR)]).toEqual([true, 0]);
});

test("a dark lamp that lacks only the hero's grade names it", async () => {
  await collector();
  await keepSuit();
  // Lowered on the client only, to one grade below the 6 that the notice names.
  DC.selfVo.shipGrade = 5;
  const said = notices();
  JumpView.openNamed("VQArtifactSkillView");
  tap((await opened(UINameConst.VQArtifactSkillView)).ui.m_btn_up);
  expect(said).toEqual(["角色6级才能点亮"]);
});

test("rules that screens rely on", async () => {
  await collector();
  await keepSuit();
  // 39 and 40 lie on either side of a border: the quality goes from 100 to 200 exactly at 40.
  expect([39, 40, 55, 100].map((score) => VQAntiqueMgr.getQualityByScore(score)[0])).toEqual([
    100, 200, 300, 700,
  ]);
  // None of the second suit's three pieces is held.
  expect(VQAntiqueMgr.inst.getAntiqueCollectPec(2)).toEqual([0, 3]);
  expect(VQAntiqueMgr.inst.getAntiqueTableUrl(4043)).toContain("antiquetable_1");
  const stars = (star: number) => OneArtifactData.with({ id: TREE, star });
  // Going from 3 to 4 is a small step, while reaching 5 completes a big star.
  expect(diffZhiBao(stars(3), stars(4))).toBe(ZhiBaoDiffType.SmallStar);
  expect(diffZhiBao(stars(4), stars(5))).toBe(ZhiBaoDiffType.BigStar);

  JumpView.openNamed("VQStoryAntiqueBagView", ArtifactType.Normal);
  const bag = await opened(UINameConst.VQStoryAntiqueBagView);
  // The two owned pieces move to the front, although they were given last.
  expect(bag.sortArr2([4021, 4031, BELL, JADE])).toEqual([BELL, JADE, 4031, 4021]);
  const landAt = (kind: ArtifactType) => {
    // The pages count from 0 and the types from 1.
    bag.ui.m_kind.selectedIndex = kind - 1;
    return bag.region;
  };
  // The only tale stands in the first land; the antiques are seen again where he was.
  expect([2, 1, 2].map(landAt)).toEqual([4, 1, 4]);
  JumpView.openNamed("VQAntiqueStarUpView", owned(JADE));
  const view = await opened(UINameConst.VQAntiqueStarUpView);
  // SKILL_DMG is kept in hundredths of a percent, and the third argument adds points: 12.34 + 1.5
  // = 13.84. For ATK it is a percentage of the value: 1000 * 1.15 = 1150.
  expect([
    view.solvePec("SKILL_DMG", 1234, 0),
    view.solvePec("SKILL_DMG", 1234, 1.5),
    view.solvePec("ATK", 1000, 15),
  ]).toEqual(["12.34%", "13.84%", "1150"]);
  // The same properties come in a different order for a star and for a level. HP, given only in
  // the other list, appears in neither result.
  const mixed = (isStarUp: boolean) =>
    view
      .sortPorps(
        isStarUp,
        [
          ["ATK", 1],
          ["SKILL_DMG", 2],
        ],
        [["HP", 1]],
      )
      .map(({ key }) => key);
  expect([mixed(true), mixed(false)]).toEqual([
    ["SKILL_DMG", "ATK"],
    ["ATK", "SKILL_DMG"],
  ]);
});
