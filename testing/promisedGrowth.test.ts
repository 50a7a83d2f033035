/** What a screen tells of the next level or star is what stands there once it is reached. */
import { expect, test } from "vitest";
import { AntiqueType } from "../client/message/enums";
import { VQ_EquipPos } from "../client/message/vq/VQAntiqueMsg";
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { canTap, findNodes, tap, UIText } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { VETERAN } from "./tapper";
import { opened } from "./walking";

/** The parts of a line that tells of a change, and the button that brings it. */
const NAME = /^(title|name|lab_attrN)$/;
/**
 * The three kinds of name are anchored at both ends, so that "nextV" or "lab_next" cannot pass for
 * another part of the line.
 */
const NOW = /^(value|nowV|lab_attrV)$/;
const NEXT = /^(next|nextV|lab_next)$/;
const UP = /^(btn_up|btn_lvUp|btn_lvup|refine|up)$/;

const { Main, Deputy } = AntiqueType;
const views = UINameConst;

/**
 * Arguments are functions because DC.selfVo is to be read once the game has started and the player
 * is prepared, not when this table is built.
 */
const growing: [view: UIInfo<FUIBase>, argsOf?: () => unknown][] = [
  // Both slots are about to bring an attribute that their weapons lack.
  [views.VQMagicWeaponTip, () => [0, Main]],
  [views.VQMagicWeaponTip, () => [0, Deputy]],
  [views.VQEquipRefineView],
  [views.VQLingBaoDevelopMainView],
  [views.VQLingBaoBagLvView],
  [views.VQCollectionAtlasLvView],
  [views.VQCollectionTalentUpView, () => 121],
  [views.VQGuildMasterView],
  [views.VQAntiqueStarUpView, () => Object.values(DC.selfVo.vq_artifact.artifactArr)[0]],
  [views.VQPetDescMainView, () => [DC.selfVo.deputyData.deputyPosArr[0].deputy.id]],
  [views.VQPetSuperWeaponView, () => DC.selfVo.deputyData.deputyPosArr[0].deputy.id],
  [views.VQSeasonBookView],
];

/**
 * Each text named as a present value stands for one line, and its name and next value are sought
 * among its siblings. A part that is absent, hidden or no text reads as "". A leading "> " or "+"
 * is dropped, so "> 13" before the tap equals "13" or "+13" after it.
 */
function linesOf({ ui }: FUIBase) {
  return findNodes((node) => node instanceof UIText && NOW.test(node.name), ui).map((value) => {
    const textOf = (part: RegExp) => {
      const found = value.parent?.children.find(({ name }) => part.test(name));
      return found instanceof UIText && found.isShowing ? found.text.replace(/^(> |\+)/, "") : "";
    };
    return { name: textOf(NAME), now: textOf(NOW), next: textOf(NEXT) };
  });
}

test("each window's next level is as it was told", async () => {
  await startOnMainScreen({
    ...VETERAN,
    inGuild: true,
    lingbao: [5001, 5004],
    stock: { MONEY: 9_000_000 },
    // This replaces the prepare spread in from VETERAN, so it has to call that one itself, and
    // does so first to keep its own weapons on top.
    prepare(player) {
      VETERAN.prepare(player);
      const { vq_antique: weapons } = player.data;
      weapons.antiques[3001] = weapons.antiques[3002] = 1;
      weapons.equipPos1[0] = VQ_EquipPos.with({ antiqueId: 3001, level: 29 });
      weapons.equipPos2[0] = VQ_EquipPos.with({ antiqueId: 3002, level: 9 });
    },
  });
  for (const [info, argsOf] of growing) {
    FGUIManager.ins.createOrOpenPanel2(info, { args: argsOf?.() });
    const view = await opened(info);
    const lines = linesOf(view);
    // Without at least one promised value, the comparison below would prove nothing.
    expect(lines.filter(({ next }) => next !== "")).not.toEqual([]);
    // A line that promises nothing is expected to stay as it is. With now "12" and next "13" the
    // map holds "13"; with next "" it holds "12".
    const told = new Map(lines.map(({ name, now, next }) => [name, next || now]));
    tap(findNodes((node) => UP.test(node.name), view.ui).find(canTap)!);
    await play(600, LONG_FRAME_MS);
    const given = linesOf(view).map(({ name, now }) => [name, now]);
    // Expected values are looked up by the names found after the tap, so a line that was not there
    // before meets undefined and fails.
    expect(given, info.uiName).toEqual(given.map(([name]) => [name, told.get(name)]));
    FGUIManager.ins.closeAllPanel();
    await play(300, LONG_FRAME_MS);
  }
});
