import { expect, test } from "vitest";
import { findNodes, Skeleton } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { installArt } from "../../art";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQItemShowTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";

test("a skeleton goes through its actions once, an unknown one as its first animation", async () => {
  await startGame();
  installArt();
  const itemSpineActionOrder = ["run", "unheard", "die"];
  const row = { ...VQItemShowTbl.getCfg(1), timeOverClose: 0, itemSpineActionOrder };
  useRows(VQItemShowTbl, [{ ...row, itemShowSpine: "dog/normal" }]);
  const info = UINameConst.VQGetNewFuncView;
  FGUIManager.ins.createOrOpenPanel2(info, { args: 1 });
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(info.uiName));
  const dog = (await until(
    () => findNodes((node) => node instanceof Skeleton && node.parent === ui.m_icon)[0],
  )) as Skeleton;

  const played = new Set<string | undefined>();
  await until(() => played.add(dog.currentAnimation) && !dog.isPlaying);
  await play();
  expect([...played]).toEqual(["run_a", dog.templet!.animationNames[0], "die_a"]);
  expect(dog.isPlaying).toBe(false);
});
