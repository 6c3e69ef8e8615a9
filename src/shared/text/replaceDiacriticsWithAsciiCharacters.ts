/** The letters that Unicode does not decompose into an ASCII letter and marks, each row behind its replacement. */
const VARIANT_LETTERS = `
  A:ȺⱯ AA:Ꜳ AE:ÆǢǼ AO:Ꜵ AU:Ꜷ AV:ꜸꜺ AY:Ꜽ B:ƁƂɃ C:ƇȻꜾ D:ĐƉƊƋꝹ DZ:ǄǱ Dz:ǅǲ E:ƎƐ F:ƑꝻ G:ƓǤꝽꝾꞠ H:ĦⱧⱵꞍ I:Ɨ
  J:Ɉ K:ƘⱩꝀꝂꝄꞢ L:ĿŁȽⱠⱢꝆꝈꞀ LJ:Ǉ Lj:ǈ M:ƜⱮ N:ƝȠꞐꞤ NJ:Ǌ Nj:ǋ O:ØƆƟǾꝊꝌ OI:Ƣ OO:Ꝏ OU:Ȣ P:ƤⱣꝐꝒꝔ Q:ɊꝖꝘ
  R:ɌⱤꝚꞂꞦ S:ẞⱾꞄꞨ T:ŦƬƮȾꞆ TZ:Ꜩ U:Ʉ V:ƲɅꝞ VY:Ꝡ W:Ⱳ Y:ƳɎỾ Z:ƵȤⱫⱿꝢ a:ɐẚⱥ aa:ꜳ ae:æǣǽ ao:ꜵ au:ꜷ av:ꜹꜻ ay:ꜽ
  b:ƀƃɓ c:ƈȼↄꜿ d:đƌɖɗꝺ dz:ǆǳ e:ǝɇɛ f:ƒꝼ g:ǥɠᵹꝿꞡ h:ħɥⱨⱶ hv:ƕ i:ıɨ j:ɉ k:ƙⱪꝁꝃꝅꞣ l:ŀłſƚɫⱡꝇꝉꞁ lj:ǉ m:ɯɱ
  n:ŉƞɲꞑꞥ nj:ǌ o:øǿɔɵꝋꝍ oi:ƣ ou:ȣ oo:ꝏ p:ƥᵽꝑꝓꝕ q:ɋꝗꝙ r:ɍɽꝛꞃꞧ s:ßȿẛꞅꞩ t:ŧƭʈⱦꞇ tz:ꜩ u:ʉ v:ʋʌꝟ vy:ꝡ w:ⱳ
  y:ƴɏỿ z:ƶȥɀⱬꝣ
`;

const CIRCLED_OR_FULL_WIDTH = /[Ⓐ-ⓩＡ-Ｚａ-ｚ]/;
const KELVIN_OR_ANGSTROM_SIGN = /[\u212a\u212b]/;

const folded = new Map<string, string>();

function fold(character: string): string {
  if (CIRCLED_OR_FULL_WIDTH.test(character)) return character.normalize('NFKD');
  if (KELVIN_OR_ANGSTROM_SIGN.test(character)) return character;
  const base = /^[a-z]/i.exec(character.normalize('NFD'))?.[0];
  if (base) return base;
  const row = VARIANT_LETTERS.split(/\s+/).find(letters => letters.includes(character));
  return row?.split(':')[0] ?? character;
}

/** Folds accented and variant Latin letters to ASCII: "Łódź" becomes "Lodz". Everything else stays. */
export function replaceDiacriticsWithAsciiCharacters(text: string): string {
  return text.replace(/[\u00c0-\u2c7f\ua722-\ua7a9\uff21-\uff5a]/g, character => {
    let replacement = folded.get(character);
    if (replacement === undefined) folded.set(character, (replacement = fold(character)));
    return replacement;
  });
}
