import {
  DisplayNode,
  NodeEvent,
  Picture,
  Skeleton,
  SkeletonEvent,
  stage,
} from "../../../../engine";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQExploreEventSpecialTbl, VQExploreRoomTbl, VQRoomTbl } from "../../tbl";
import { showPlayer } from "../../utils/VQViewUtils/players";
import { VQResUrlEm } from "../../VQDefines";

const ROOMS = "dynamic/room/";
/** The far corner of the floor, from the middle of the screen; the figures are placed from there. */
const CORNER_Y = -365;
const HERO = { x: 4, y: 232, scale: 1.12 };
const DOG = { x: -178, y: 282, scale: 0.96 };
/** The rooms in the dark, each with its mirror image on the other side. */
const NEIGHBOURS = [
  { kind: "dark", x: 640, y: -322 },
  { kind: "way", x: 440, y: 490 },
];

/**
 * The room in which the hero and his dog wait by their lamp, built of the stone of the land that
 * they are in. It is all that the exploration world shows, and only `FakeWorldMgr` knows it.
 */
export class RestingRoom extends DisplayNode {
  private readonly night = this.addChild(new Picture(`${ROOMS}night.png`));
  private readonly ground = this.addChild(new DisplayNode());
  private readonly darkRooms = NEIGHBOURS.flatMap(({ kind, x, y }) =>
    [1, -1].map((side) => ({
      kind,
      picture: this.ground
        .addChild(new Picture())
        .setXY(x * side, y)
        .setScale(side, 1),
    })),
  );
  private readonly litRoom = this.ground.addChild(new Picture());
  private readonly heroPlace = this.ground.addChild(new DisplayNode()).setXY(HERO.x, HERO.y);
  private readonly dog = this.ground.addChild(new Skeleton(`${VQResUrlEm.skillBaseUrl}dog/normal`));
  private hero: Skeleton | undefined = undefined;
  private heroLook = "";

  constructor() {
    super();
    this.name = "RestingRoom";
    this.mouseEnabled = false;
    this.dog.setXY(DOG.x, DOG.y).setScale(DOG.scale);
    restAfterEachMove(this.dog);
    stage.on(NodeEvent.RESIZE, this, this.fit);
    for (const event of [
      EventName.INIT_SELFSETOVER,
      EventName.VQ_EXPLORE_DATA_CHANGE,
      EventName.VQ_FASHION_NEW_WEAR_CHANGE,
      EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
    ])
      E.ins.on(event, this, this.refresh);
    this.fit();
    this.refresh();
  }

  /** The hero looks for a way on, and the dog cheers him. */
  search(): void {
    this.hero?.play("idle3", false);
    this.dog.play("idle2", false);
  }

  private fit(): void {
    this.night.setSize(stage.width, stage.height);
    this.ground.setXY(stage.width / 2, stage.height / 2 + CORNER_Y);
  }

  private refresh(): void {
    const land = currentLand();
    this.litRoom.source = `${ROOMS}lit/${land}.png`;
    for (const { kind, picture } of this.darkRooms) picture.source = `${ROOMS}${kind}/${land}.png`;
    void this.dressHero();
  }

  private async dressHero(): Promise<void> {
    const { sex, skinCloth, skinWeapon, skinWing, job, jobW } = DC.selfVo;
    const look = { sex, skinCloth, skinWeapon, skinWing, job, jobW };
    if (JSON.stringify(look) === this.heroLook) return;
    this.heroLook = JSON.stringify(look);
    const [hero] = await showPlayer(this.heroPlace, look, HERO.scale);
    if (hero) restAfterEachMove((this.hero = hero));
  }
}

function restAfterEachMove(figure: Skeleton): void {
  const rest = () => figure.play(UIAniEm.Idle, true);
  figure.on(SkeletonEvent.STOPPED, figure, rest);
  rest();
}

/** A room's file lies in the folder of its land's art. */
function currentLand(): string {
  const { exploreDic, curExploreType } = DC.selfVo.vq_exploreChapterData;
  const point = VQExploreEventSpecialTbl.getCfg(exploreDic[curExploreType]?.curExploreEventId);
  const room = VQRoomTbl.getCfg(VQExploreRoomTbl.getCfg(point?.room_id ?? 0)?.roomId ?? 0);
  return room?.file.split("/")[0] ?? "tomb";
}
