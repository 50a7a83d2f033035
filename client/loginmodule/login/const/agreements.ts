/** What the player is asked to read. The texts are markup. */
export interface Reading {
  title: string;
  text: string;
}

/** Raise it when a text below changes in substance: every player is then asked again. */
export const AGREEMENTS_EDITION = 1;

/**
 * Sets each heading in bold on its own line above its body, with a blank line between parts.
 * Nothing is escaped, so square brackets in a text may be read as markup.
 */
const sections = (...parts: [heading: string, body: string][]): string =>
  parts.map(([heading, body]) => `[b]${heading}[/b]\n${body}`).join("\n\n");

/**
 * The satisfies clause checks every entry for a title and a text, while the keys stay known to the
 * compiler.
 */
export const AGREEMENTS = {
  user: {
    title: "用户协议",
    text: sections(
      ["一、账号", "账号供你本人使用，请妥善保管，不要出借、出租或出售。"],
      [
        "二、游戏里的物品",
        "角色、道具和货币都是游戏服务的一部分，只能在游戏内使用，不能兑换成现金。",
      ],
      [
        "三、好好相处",
        "不使用外挂，不利用漏洞，不发布违法、辱骂或广告内容。违反的账号可能被禁言或封停。",
      ],
      ["四、维护与更新", "游戏会不时停机维护，玩法和数值也可能调整。重要的变动会事先写在公告里。"],
      ["五、未成年人", "未成年人请在监护人陪同下阅读本协议，游戏时间和消费按防沉迷规定受到限制。"],
    ),
  },
  privacy: {
    title: "隐私政策",
    text: sections(
      [
        "一、我们收集什么",
        "登录用的账号标识，你的角色资料和游戏记录，你在游戏里发出的文字，以及程序出错时的错误信息和页面地址。",
      ],
      ["二、用来做什么", "用来让你登录、保存进度、维持游戏秩序和排查故障。"],
      [
        "三、这台设备上留下什么",
        "账号名、上次进入的服务器、读过的公告、你的游戏设置，还有私聊记录：它们长期只存在这里。" +
          "密码不会保存在设备上。以游客身份登录时，认出你的钥匙也只在这里，清除后就找不回那个账号。",
      ],
      [
        "四、渠道平台",
        "通过渠道平台登录或支付时，角色名、等级和订单信息会告知该平台，平台按它自己的隐私政策处理。",
      ],
      ["五、你的选择", "你可以随时清除浏览器或应用的数据，删去这台设备上留下的全部内容。"],
    ),
  },
} as const satisfies Record<string, Reading>;

/**
 * Not one of the AGREEMENTS, but shown in the same kind of view. Its days and hours are repeated
 * in AGE_LIMIT_TEXT, so change both together.
 */
export const AGE_NOTICE: Reading = {
  title: "适龄提示",
  text: sections(
    [
      "适合谁玩",
      "本游戏是一款探险题材的角色扮演游戏，适合年满12周岁的用户。建议未成年人在家长监护下使用。",
    ],
    [
      "玩些什么",
      "故事和人物都是虚构的，画面为卡通风格。玩法包括探索、收集和回合制战斗，需要一些思考和规划。游戏中有文字聊天。",
    ],
    [
      "未成年人保护",
      "游戏设有实名认证。未成年人只能在周五、周六、周日的20时至21时进入游戏，付费也受到限制。",
    ],
  ),
};

/**
 * The line breaks are set by hand, so a longer wording needs them placed anew.
 */
export const AGE_LIMIT_TEXT =
  "未成年人只能在周五、周六、周日的\n20时至21时进入游戏。\n先去歇歇，灯会替你亮着。";
