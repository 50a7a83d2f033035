/** What a tap costs is told, and who cannot pay it hears so. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { OneArtifactData } from "../client/message/game/OneArtifactData";
import { VQ_EquipPos } from "../client/message/vq/VQAntiqueMsg";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { ItemMgr } from "../client/src/module/item/ItemMgr";
import { VQCollectionMgr } from "../client/src/module/VQCollection/VQCollectionMgr";
import { canTap, findNodes, pathOf, tap } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import { stockList, VETERAN } from "./tapper";
import { opened } from "./walking";

const BELL = 4011;

/**
 * `args` goes to the panel as it opens; rows without it open plainly.
 */
const deeds: [view: UIInfo<FUIBase>, button: RegExp, args?: unknown][] = [
  [UINameConst.VQEquipView, /btn_refine$/],
  [UINameConst.VQMagicWeaponMainView, /btn_easyUp$/],
  [UINameConst.VQLingBaoView, /btn_easyUp$/],
  [UINameConst.VQStoryAntiqueBagView, /btn_oneKey$/, BELL],
  // The root is at the foot.
  [UINameConst.VQCollectionTalentView, /node\d$/],
];

test("one tap for many steps tells all that it has cost", async () => {
  const { player } = await startOnMainScreen({
    ...VETERAN,
    lingbao: [5001, 5004],
    stock: { MONEY: 9_000_000 },
    prepare(player) {
      VETERAN.prepare(player);
      const { vq_antique: weapons, vq_artifact: artifacts } = player.data;
      artifacts.artifactArr[BELL] = OneArtifactData.with({ id: BELL, score: 80, oldScore: -1 });
      // With no talents learnt, the root is the node that can be tapped first.
      player.data.collectionUserData.talentArr = [];
      weapons.antiques[3001] = 1;
      weapons.equipPos1[0] = VQ_EquipPos.with({ antiqueId: 3001, level: 1 });
    },
  });
  // One tap on a talent has to stand for many steps here, as in the other rows.
  VQCollectionMgr.ins.quickUp = true;
  const told = notices();
  for (const [info, button, args] of deeds) {
    FGUIManager.ins.createOrOpenPanel2(info, { args });
    const { ui } = await opened(info);
    const before = stockList(player.data);
    told.length = 0;
    // The last match is taken, which for the talents is the root.
    tap(findNodes((node) => button.test(pathOf(node)) && canTap(node), ui).at(-1)!);
    await play(600, LONG_FRAME_MS);
    const after = stockList(player.data);
    // Names from `stockList` are a kind and a key, so "currency MONEY" yields "MONEY". A name gone
    // from the later list counts as 0; held 500 and then 380 gives 120. What has grown comes out
    // negative and is dropped below.
    const spent = Array.from(before, ([name, held]) => {
      const key = name.split(" ")[1];
      return [key, held - (after.get(name) ?? 0)] as [string, number];
    }).filter(([, count]) => count > 0);
    // If nothing had been spent, two empty lists would agree in the next check.
    expect(spent, info.uiName).not.toEqual([]);
    // Notices of a cost begin with two characters, which `slice(2)` cuts off. One notice may name
    // several goods, parted by "、", or several notices one each; both are flattened and sorted, so
    // only the goods and their amounts matter.
    const parts = told.filter((text) => text.startsWith("用去")).map((text) => text.slice(2));
    const due = spent.map((pair) => ItemMgr.getDesc([pair], true)).sort();
    expect(parts.flatMap((text) => text.split("、")).sort(), info.uiName).toEqual(due);
    FGUIManager.ins.closeAllPanel();
    await play(300, LONG_FRAME_MS);
  }
});

/**
 * These buttons would otherwise ask for a confirmation before they spend.
 */
const questions: [view: ViewName, button: RegExp][] = [
  ["VQHQZhaoHunView", /btn_zhao\d$/],
  ["VQArenaCrossChallengeView", /btn_buy$/],
  ["VQSokobanView", /skip$/],
];

test("who cannot pay is refused at once, and not asked first", async () => {
  await startOnMainScreen({
    shipGrade: 60,
    cLv: 16,
    chapter: 50,
    stock: { GOLD: 0, 203: 0, 216: 0 },
  });
  const told = notices();
  for (const [name, button] of questions) {
    const info: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(info, { args: sampleArgs[name]?.() });
    const { ui } = await opened(info);
    told.length = 0;
    tap(findNodes((node) => button.test(pathOf(node)) && canTap(node), ui)[0]);
    await play(600, LONG_FRAME_MS);
    // Looked up only after the wait, so that a question that opens late is seen too.
    const isAsked = FGUIManager.ins.getActivePanel(UINameConst.TipsSelectView.uiName) !== undefined;
    // Exactly one notice may come: a refusal told twice fails as well.
    expect([told, isAsked], name).toEqual([["玉币不足"], false]);
    FGUIManager.ins.closeAllPanel();
    await play(300, LONG_FRAME_MS);
  }
});
