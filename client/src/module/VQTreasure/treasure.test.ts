/*
 * Checks the treasure view through real taps on a started game, and the bonus table against the
 * number of treasures that exist. The first test follows one player: he gets fragments, opens the
 * view by way of the bag, reads and closes the skill description, then changes tabs. Its steps
 * build on each other, so their order matters.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { ArtifactType, enumInvZ7Z8Str } from "../../../message/enums";
import type { TreasurePiece } from "../../../res/ui/VQTreasure";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import {
  VQArtifactTbl,
  VQGuildWonderSkillTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQQualityTbl,
} from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { WonderEffect } from "../VQGuildWonder/rules/wonders";

test("the collection is counted by kind, and its skill told until a press elsewhere", async () => {
  const { player } = await startOnMainScreen({ cLv: 12, lingbao: [5001, 5004] });
  // Picks a normal artifact he does not hold; its fragments are then granted in just the number
  // one synthesis takes, so the compound check below has something to find.
  const { fragId, synthesizeNum } = VQArtifactTbl.getAllCfg().find(
    ({ id, type }) => type === ArtifactType.Normal && !(id in DC.selfVo.vq_artifact.artifactArr),
  )!;
  player.send(grant(player, [[fragId, synthesizeNum]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  JumpView.jump(1329);
  tap((await opened(UINameConst.VQStoryAntiqueBagView)).ui.m_btn_all);
  const view = await opened(UINameConst.VQTreasureView);
  const skill = { effect_para: [10, 10, 5], effect_para2: [2, 3, 4] };
  // 25 makes two steps of 10 for 2 each, 9 makes none, and 11 makes two steps of 5 for 4 each: 4 +
  // 0 + 8 = 12.
  expect(view.getArtifactsAddValue(skill, [25, 9, 11])).toBe(12);
  expect(
    [ArtifactType.Normal, ArtifactType.Story].map((kind) => view.getArtifactCanCompound(kind)),
  ).toEqual([true, false]);
  const isTold = () => view.ui.m_c1.selectedIndex;
  tap(view.ui.m_btn_skill);
  await play();
  expect(isTold()).toBe(1);
  // A list cell lies outside both the description and its button, so the press closes the
  // description.
  tap(view.ui.m_list.cells[0]);
  expect(isTold()).toBe(0);

  // A cell has held pieces of other colours before.
  for (const tab of [1, 2]) {
    // The artifact tab comes first so that its cells are coloured before lingbao take them over.
    view.ui.m_tab.selectedIndex = tab;
    await play();
  }
  const names = view.ui.m_list.cells.map((cell) => (cell as TreasurePiece).m_name.color);
  const { lingbaoArr } = DC.selfVo.bagData;
  // Without this, two empty lists would match and prove nothing.
  expect(names.length).toBeGreaterThan(0);
  expect(names).toEqual(
    lingbaoArr.map(({ starLvId }) => {
      const { quality } = VQLingBaoStarLvTbl.getCfg(starLvId)!;
      return VQQualityTbl.getCfg(quality)!.stroke2;
    }),
  );
});

test("there are enough treasures of each kind for a step of what they add", () => {
  const { effect_para: steps } = VQGuildWonderSkillTbl.getAllCfg().find(
    ({ skill_effect }) => skill_effect === WonderEffect.Treasures,
  )!;
  const ofKind = (kind: ArtifactType) =>
    VQArtifactTbl.getAllCfg().filter(({ type }) => type === kind).length;
  // In the order of effect_para: story, normal, lingbao.
  const all = [
    ofKind(ArtifactType.Story),
    ofKind(ArtifactType.Normal),
    VQLingBaoTbl.getAllCfg().length,
  ];
  // A step larger than its kind's whole table could never be completed and would always add 0.
  // Comparing lists makes a failure print the steps at fault.
  expect(steps.filter((step, kind) => step > all[kind])).toEqual([]);
});
