/** What the screens and the server of the dice board, the labyrinth and the team would do, for tests and scenes. */
import { eAnabasis } from "../client/message/enums";
import { UI_Joystick } from "../client/res/ui/VQJoystick";
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { FakeJoyStickMgr } from "../client/src/module/fakeWorld/mgr/FakeJoyStickMgr";
import { tricks } from "../client/src/module/fakeWorld/scope";
import { ExpdMapTbl, VQRogueChapterTbl, VQRogueRoomPoolTbl } from "../client/src/tbl";
import { chance, uiRoot } from "../engine";
import { makeRoom } from "../server/features/rogue/floors";

const FILLERS = [eAnabasis.find, eAnabasis.encounter, eAnabasis.find, eAnabasis.empty];

export function enterBoard(mapId: number, step = 0): void {
  const { maplattice = [], roomid = 0 } = ExpdMapTbl.getCfg(mapId) ?? {};
  const lattice = maplattice.map((type, at) => type || FILLERS[at % FILLERS.length]);
  Object.assign(DC.expeditionData, { step, lattice });
  tricks().enterRich({ roomPool: [roomid], soundId: 0 });
}

/** A run on a floor that has every room of its pool. */
export function enterFloor(floor: number): void {
  const { roomPool = 0, boonPool = 0 } = VQRogueChapterTbl.getCfg(floor) ?? {};
  const pool = VQRogueRoomPoolTbl.getCfg(roomPool);
  const roomIds = pool ? [...pool.room.map(([id]) => id), pool.bossRoom] : [];
  const rogueRoom = roomIds.map((roomId) => makeRoom(chance, roomId, boonPool));
  Object.assign(DC.selfVo.vq_rogueData, { isEnd: false, curRogueChapterId: floor, rogueRoom });
  tricks().enterRogue(floor);
}

/** In place of the labyrinth's screen. */
export function showJoystick(): UI_Joystick {
  FGUIManager.ins.closePanel(UINameConst.VQRogueBattleView.uiName);
  const joystick = uiRoot.addChild(UI_Joystick.create().set({ centerX: 0, bottom: 380 }));
  FakeJoyStickMgr.init(joystick);
  return joystick;
}
