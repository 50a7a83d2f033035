import { hues, type Shape, shapes } from "../../art/effects";
import { partNames } from "../../art/parts";
import { placeNames } from "../../art/scenes/places";
import { propNames } from "../../art/scenes/props";
import { signs } from "../../art/things";
import {
  type AnyPicture,
  grid,
  image,
  loader,
  type Make,
  page,
  Picture,
  resources,
  shape,
  Skeleton,
  stack,
  stage,
  stillsOf,
  uiRoot,
} from "../../engine";
import { newPen } from "../../engine/res/svg/pen";
import { placed } from "../src/art/drawings";
import { loadContainer, TABLES_URL } from "../src/tbl";
import { checkPainter } from "./frame/checkPainter";
import { draw, holdTime, inGame, onStage, play, settle } from "./scene";

const drop = (name: string) => `dynamic/icon/VQdropIcon/${name}.png`;

function backdrop(place: string): void {
  stage.addChild(new Picture(`dynamic/ui/uibg/${place}.jpg`));
}

/** A skeleton halted in the middle of an animation. */
function posed(url: string, animation: string, seconds: number, x: number, y: number): Skeleton {
  const skeleton = stage.addChild(new Skeleton(url)).setXY(x, y);
  skeleton.play(animation, false, true, seconds);
  skeleton.pause();
  return skeleton;
}

function sheet(columns: number, cells: Make[]): void {
  const members = Object.fromEntries(cells.map((cell, i) => [`cell${i}`, cell]));
  uiRoot.addChild(shape("#1B4055", { inset: 0 }).create());
  uiRoot.addChild(grid({ columns, gap: 14, padding: 20 }, members).create());
}

export const artFigures = onStage(() => {
  backdrop("battle-bamboo");
  const skins: [res: string, animation: string, seconds: number][] = [
    ["hero/1/探宝短衫", "idle_a", 0],
    ["hero/2/锦绣袍", "run_a", 0.1],
    ["hero/1/铜甲", "attack_1_a", 0.3],
    ["hero/2/雪裘", "idle_b", 0],
    ["person/柳青", "idle2_a", 0.8],
    ["person/何翁", "idle_a", 0],
    ["person/顾三", "attack_spell_a", 0.6],
    ["dog/normal", "run_a", 0.2],
    ["monster/竹叶蛇", "behit_a", 0.1],
    ["pet/1/追尾黄犬", "run_b", 0.1],
    ["pet/3/吞云天犬", "attack_1_a", 0.38],
    ["monster/迷路陶俑", "die_a", 0.6],
    ["tent/狗头帐", "idle_a", 0],
    ["lamp/2/听雨魂灯", "idle_a", 1],
    ["chest/大宝箱", "idle4_a", 0.6],
    ["altar/dixue/dz_ui_dixiadongfu02", "idle1_a", 0],
  ];
  posed("dynamic/skin/wing/白羽翼", "attack_1_a", 0.3, 660, 720);
  const figures = skins.map(([res, animation, seconds], i) =>
    posed(`dynamic/skin/${res}`, animation, seconds, 140 + (i % 4) * 260, 720 + (i >> 2) * 300),
  );
  figures[1].setSlot("weapon", "dynamic/weapon/折扇");
  figures[2].setSlot("weapon", "dynamic/weapon/铁剑");
  figures[15].setSlot("men01", "dynamic/ui/VQExplore/dixue/3");
  posed("dynamic/skin/boss/拦门石牛", "idle_a", 0, 280, 2100);
  posed("dynamic/skin/hero/2/探宝短衫", "idle2_a", 0.9, 820, 2120).setScale(-1.6, 1.6);
});

export const artEffects = onStage(() => {
  backdrop("view-tomb");
  const names = `fire_burst ice_burst plain_slash fire_slash wind_ring ice_wall fire_rain wind_mist
    plain_glow wind_mark ice_bolt common/aura_boss common/hudun common/fentan/tx_m_Xian`;
  names.split(/\s+/).forEach((name, i) => {
    posed(
      `dynamic/combatVFX/${name}`,
      "a",
      0.26,
      190 + (i % 3) * 350,
      230 + Math.floor(i / 3) * 400,
    );
  });
  posed("dynamic/uieffect/fate/tx_guang", "a", 0.2, 890, 1830);
  posed("dynamic/uieffect/explore/weather/leaves", "a", 2, 540, 1080);
});

export const artPictures = onStage(async () => {
  loadContainer(await (await fetch(`/${TABLES_URL}`)).text());
  const cell = { width: 160, height: 160 };
  const goods = `玉币 竹溪粗铜剑 竹溪黑铁项圈 探路葫芦 迟到的铜钟 站岗陶俑残片 瞌睡灵珠 鹤脚灯 木弩 竹杖
    portrait/吞云天犬 偷饭铁鼎`;
  const others = `icon/VQhead/柳青 icon/VQhead/探宝姑娘 icon/VQhead/小黄 icon/VQportait/何翁
    icon/VQhead/踏雪白狐 icon/VQhead/九头报喜鸟 VQplayer/headFrame/长明 VQplayer/title/开服元老
    VQplayer/chatbg/灯笼 icon/VQfunctionIcon/邮件 icon/VQfucntionOpen/自动探宝 sign/guild figure/dog
    card/追尾黄犬 boss/打呼古树 bust/云娘 vqdog/furniture/木澡桶 prop/chest3Open VQMap/map_snow/name
    emojiAni/expression/love emojiAni/expression/cry emojiAni/expression/cool emojiAni/expression/angry`;
  const stickers = "小黄打滚 小黄装睡 捧腹大笑 撒花 冒汗 敲锣".split(" ");
  const places = "login camp chapter-snow story-inn pushgiftpackbg somewhere".split(" ");
  sheet(6, [
    ...goods.split(/\s+/).map((name, i) => {
      const quality = (i % 7) + 1;
      const glow = (kind: string) => `ui://VQEffect${kind}${quality}/VQEffect${kind}_${quality}`;
      return stack({
        frame: image(`dynamic/icon/VQiconQualityBg/item_quality_bg_${quality}.png`),
        behind: loader(quality >= 4 ? glow("EquipIconBg") : "", cell),
        icon: loader(drop(name), { width: 122, height: 122 }),
        over: loader(quality >= 5 ? glow("EquipIcon") : "", cell),
      });
    }),
    ...others.split(/\s+/).map((path) => loader(`dynamic/${path}.png`, cell)),
    ...stickers.map((name) => loader(`dynamic/emojiAni/${name}.json`, cell)),
    ...places.map((name) =>
      loader(`dynamic/ui/uibg/${name}.jpg`, { width: 160, height: 260, fill: "cover" }),
    ),
    image("dynamic/part/primaryButton.png", { width: 160 }),
    image("dynamic/part/tip.png", cell),
    image(drop("金币"), { ...cell, fillMethod: "radial", fillAmount: 0.7 }),
    image(drop("金币"), { ...cell, fillAmount: 0.5 }),
    image("dynamic/figure/dog.png", { width: 160, flipX: true, color: "#FFA0A0" }),
    loader("ui://VQHeadTitle102/Effect", cell),
  ]);
});

/** The graphics card loses all textures, as it does on a phone that runs short of memory. */
export const artAfterLoss = inGame(async () => {
  stage.addChild(new Picture("dynamic/ui/uibg/camp.jpg")).alpha = 0.3;
  await settle();
  const before = await pixelsOnStage();
  const canvas = stage.canvas!;
  const gl = canvas.getContext("webgl2")!;
  const switcher = gl.getExtension("WEBGL_lose_context")!;
  const event = (name: string) => new Promise((resolve) => canvas.addEventListener(name, resolve));
  const comeBack = async () => {
    await event("webglcontextlost");
    setTimeout(() => switcher.restoreContext());
    await event("webglcontextrestored");
  };
  const compare = async () => {
    const after = await pixelsOnStage();
    // What has moved to another place of its page may be a shade off.
    const wrong = after.filter((value, at) => Math.abs(value - before[at]) > 16).length;
    if (wrong > after.length / 1000) throw new Error("the screen has not come back whole");
  };
  switcher.loseContext();
  await comeBack();
  await compare();

  // And twice more: the second time between two strips of the camp, which is the widest picture.
  const upload = gl.texSubImage2D;
  gl.texSubImage2D = (...call: unknown[]) => {
    Reflect.apply(upload, gl, call);
    if (!((call.at(-1) as ImageBitmap).width > canvas.width * 1.2)) return;
    gl.texSubImage2D = upload;
    switcher.loseContext();
  };
  switcher.loseContext();
  await comeBack();
  await comeBack();
  await compare();

  // A phone that keeps it leaves the player a dead picture: only a new page helps.
  let isReloaded = false;
  page.reload = () => (isReloaded = true);
  switcher.loseContext();
  await event("webglcontextlost");
  await play(10_000);
  Reflect.deleteProperty(page, "reload");
  if (!isReloaded) throw new Error("nothing leads out of a dead picture");
  switcher.restoreContext();
  await event("webglcontextrestored");
});

async function pixelsOnStage(): Promise<Uint8ClampedArray> {
  holdTime();
  // A frame may ask for pictures that the one before it had no place for.
  for (let frame = 0; frame < 2; frame++) await settle();
  const { width, height } = stage.canvas!;
  const pen = newPen(width, height);
  // The canvas can be read only in the task that has drawn it.
  const drawn = draw();
  pen.drawImage(stage.canvas!, 0, 0);
  await drawn;
  return pen.getImageData(0, 0, width, height).data;
}

/** What the art lists of itself, shown by a scene or not, is painted as the browser would. */
export const artPainter = onStage(async () => {
  backdrop("reward");
  const addresses = [
    ...partNames.map((name) => `dynamic/part/${name}.png`),
    ...propNames.map((name) => `dynamic/prop/${name}.png`),
    ...Object.keys(signs).map((name) => `dynamic/sign/${name}.png`),
    ...placeNames.map((name) => `dynamic/ui/uibg/${name}.jpg`),
  ];
  await resources.fetch(addresses);
  const pictures = addresses.flatMap((address) => stillsOf(resources.get<AnyPicture>(address)!));
  const particles = Object.entries<Shape>(shapes).map(([name, { box, draw }]) =>
    placed(`shape ${name}`, box, () => draw(hues.dust)),
  );
  await checkPainter([...pictures.filter((picture) => "svg" in picture), ...particles]);
});
