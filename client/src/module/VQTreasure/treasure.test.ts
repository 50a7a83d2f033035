import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { grant } from "../../../../server/player";
import { play } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { ArtifactType, enumInvZ7Z8Str } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { VQArtifactTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";

test("the collection is counted by kind, and its skill told until a press elsewhere", async () => {
  const { player } = await startOnMainScreen({ cLv: 12 });
  const { fragId, synthesizeNum } = VQArtifactTbl.getAllCfg().find(
    ({ id, type }) => type === ArtifactType.Normal && !(id in DC.selfVo.vq_artifact.artifactArr),
  )!;
  player.send(grant(player, [[fragId, synthesizeNum]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  JumpView.jump(1329);
  tap((await opened(UINameConst.VQStoryAntiqueBagView)).ui.m_btn_all);
  const view = await opened(UINameConst.VQTreasureView);
  const skill = { effect_para: [10, 10, 5], effect_para2: [2, 3, 4] };
  expect(view.getArtifactsAddValue(skill, [25, 9, 11])).toBe(12);
  expect(
    [ArtifactType.Normal, ArtifactType.Story].map((kind) => view.getArtifactCanCompound(kind)),
  ).toEqual([true, false]);
  const isTold = () => view.ui.m_c1.selectedIndex;
  tap(view.ui.m_btn_skill);
  await play();
  expect(isTold()).toBe(1);
  tap(view.ui.m_list.cells[0]);
  expect(isTold()).toBe(0);
});
