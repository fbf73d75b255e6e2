// Draws content/hub/transitions/wipes (node tools/art/wipes.mjs): grey pictures whose darkest places are covered first.
import {mkdirSync, writeFileSync} from 'fs';
const folder = new URL('../../content/hub/transitions/wipes/', import.meta.url).pathname, steps = 128;
const n = x => +x.toFixed(3), grey = share => '#' + Math.round(255 * share).toString(16).padStart(2, '0').repeat(3);
const polar = radius => 'M' + Array.from({length: 120}, (_, i) => i * Math.PI / 60).map(a => `${n(radius(a) * Math.sin(a))} ${n(-radius(a) * Math.cos(a))}`).join('L') + 'Z';

// A circle of radius 1 about the middle fits into each shape.
const shapes = {
  heart: 'M0 1.9C-1.3 .9 -2 .2 -2 -.65C-2 -1.8 -.5 -2.05 0 -1C.5 -2.05 2 -1.8 2 -.65C2 .2 1.3 .9 0 1.9Z',
  blossom: polar(a => 1 + .55 * Math.abs(Math.cos(2.5 * a)) ** .7),
  star: polar(a => 1.75 - .75 * Math.abs(Math.sin(2.5 * a)) ** .75),
  doily: polar(a => 1 + .12 * Math.abs(Math.cos(8 * a))),
};

// `level` draws the area whose grey has the given share or more. Later levels are drawn on top.
function wipe(name, what, back, path, level) {
  const levels = Array.from({length: steps}, (_, i) => `    ${level(i / (steps - 1), `href="#${name}-shape"`, `${name}-${i}`)}\n`).join('');
  writeFileSync(`${folder}${name}.svg`, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-256 -256 512 512" data-scale="2">
  <!-- ${what} -->
  <defs><path id="${name}-shape" d="${path}"/><filter id="${name}-soft" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="3.5"/></filter></defs>
  <g filter="url(#${name}-soft)">
    <rect x="-300" y="-300" width="600" height="600" fill="${back}"/>
${levels}  </g>
</svg>
`);
}

mkdirSync(folder, {recursive: true});
for (const [name, path] of Object.entries(shapes)) {
  wipe(`${name}-closes`, `A ${name} that closes`, '#000', path, (s, use) => `<use ${use} fill="${grey(s)}" transform="scale(${n(2 + 260 * (1 - s))})"/>`);
  wipe(`${name}-grows`, `A ${name} that grows`, '#fff', path,
    (s, use) => `<use ${use} fill="${grey(1 - s)}" transform="rotate(${name == 'heart' ? 0 : n(-36 * s)}) scale(${n(2 + 290 * (1 - s))})"/>`);
}
const lace = 'M-480 -900V0' + 'a24 20 0 0 0 48 0'.repeat(20) + 'V-900Z';
for (const [name, turns] of Object.entries({'lace-falls': [0], 'lace-rises': [180], 'lace-slants': [-35], 'lace-meets': [0, 180]})) {
  const [from, to] = turns.length > 1 ? [-276, 0] : turns[0] % 90 ? [-330, 310] : [-276, 256];
  wipe(name, 'A veil with a scalloped hem', '#fff', lace,
    (s, use) => turns.map(turn => `<use ${use} fill="${grey(1 - s)}" transform="rotate(${turn}) translate(0 ${n(to + (from - to) * s)})"/>`).join(''));
}
