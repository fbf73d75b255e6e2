// node tools/art/venues/draw.mjs NAME: writes the drawings of NAME.mjs into content/venues/NAME. The module exports:
//   scenery      {file: {part: draw}}, from back to front: everything that never changes
//   decorations  {task: {before: draw, part: draw}}; a part may be a list of draws, which are then shown in turn
//   stack        all files of both, from back to front
//   icons        {task: [x, y, side, ...files of other things behind it]}: the square that a task card shows; a draw function in place of a file replaces the venue
//   cover        [x, y]: the upper left corner of the area that the list of venues shows, 900 x 520 large
//   portrait     {box: [x, y, width, height], draw}: the couple on their wedding day
//   breadth      [from x, to x], if decorations reach beyond -100 to 1180
//   shipped      true when the venue comes with the game, and not from the content server
import {existsSync,mkdirSync,readFileSync,writeFileSync} from 'fs';
import {defs,known,seed,clip} from './shapes.mjs';
const name=process.argv[2],{scenery,decorations,stack,icons,cover,portrait,shipped,breadth=[-100,1180]}=await import(`./${name}.mjs`);
const folder=new URL(`../../../content/venues/${name}/`,import.meta.url);
mkdirSync(new URL('pictures',folder),{recursive:true});

// Gradients and filters are numbered in the order of drawing. Those that the file already has keep their old ids, so that a new version differs only where the
// drawing has changed.
function settled(file,id,text){
  if(!existsSync(file))return text;
  const numbered=new Set(known.values()),old=new Map(),taken=new Set(),ids=new Map(),blank=def=>def.replace(/ id="[^"]*"/,'');
  const rename=part=>part.replace(/@([\w-]+)/g,(_,name)=>'@'+(ids.get(name)??name)),held=text=>[...text.matchAll(/^ +(<\w+ id="@([\w-]+)".*)$/gm)];
  for(const [,def,name] of held(readFileSync(file,'utf8').replaceAll(id+'--','@'))){old.set(blank(def),name);taken.add(name)}
  const made=held(text).filter(([,,name])=>numbered.has(name)).sort((a,b)=>blank(a[1]).includes('@')-blank(b[1]).includes('@'));
  for(const [,def,name] of made){const before=old.get(blank(rename(def)));if(before)ids.set(name,before)}
  for(const [,,name] of made)if(!ids.has(name)){let free=name;while(taken.has(free))free+='x';taken.add(free);ids.set(name,free)}
  return rename(text)}

function save(path,box,data,content){
  const id=path.split('/').at(-1),file=new URL(path+'.svg',folder),used=new Set();
  const scan=text=>{for(const [,def] of text.matchAll(/#@([\w-]+)/g))if(!used.has(def)){used.add(def);scan(defs.get(def))}};
  scan(content);
  writeFileSync(file,settled(file,id,`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(' ')}" ${data} stroke-linejoin="round" stroke-linecap="round">
  <!-- Written by tools/art/venues/${name}.mjs -->
  <defs>\n${[...used].map(def=>`    ${defs.get(def)}\n`).join('')}  </defs>
  ${content}\n</svg>\n`).replaceAll('@',id+'--'))}

// Every part has its own random numbers, so that a change in one leaves the others as they are.
const drawn={};
for(const [file,parts] of Object.entries({...scenery,...decorations})){
  drawn[file]=Object.entries(parts).flatMap(([part,draw],i)=>[].concat(draw).map((frame,n)=>{
    seed(i+1);
    return {part,isFirst:n==0,id:`${file}-${part}${Array.isArray(draw)?'-'+(n+1):''}`,svg:frame()}}));
  save('pictures/'+file,file in scenery?[-660,0,2400,1920]:[breadth[0],200,breadth[1]-breadth[0],1400],
    `data-pivot="540 960" data-quality="94" data-parts="${drawn[file].map(p=>p.id).join(' ')}"`,drawn[file].map(p=>`<g id="${p.id}">${p.svg}</g>`).join('\n  '))}

// Icons and covers refer to the parts in the venue's other drawings. The content build puts them in.
const look=(file,done,folder='')=>drawn[file].filter(p=>p.isFirst&&(file in scenery||(p.part=='before')!=done)).map(p=>`\n  <use href="${folder}${file}.svg#${p.id}"/>`).join('');
const rounded=(x,y,w,h,r)=>`M${x+r} ${y}h${w-2*r}q${r} 0 ${r} ${r}v${h-2*r}q0 ${r} ${-r} ${r}h${2*r-w}q${-r} 0 ${-r} ${-r}v${2*r-h}q0 ${-r} ${r} ${-r}Z`;
for(const task in decorations){
  const [x,y,side,...behind]=icons[task];
  save(`pictures/${task}-icon`,[x,y,side,side],`data-scale="${(240/side).toFixed(3)}"`,clip(rounded(x,y,side,side,side*.17),[...behind[0]?.call?[]:[stack[0]],...behind,task].map(file=>file.call?file():look(file,true)).join('')))}
for(const [state,done] of [['bare',false],['finished',true]])
  save('cover-'+state,[...cover,900,520],'data-quality="90"',clip(rounded(...cover,900,520,32),stack.map(file=>look(file,done,'pictures/')).join('')));
save('pictures/portrait',portrait.box,`data-scale="${(960/portrait.box[3]).toFixed(3)}"`,portrait.draw());
if(!shipped)writeFileSync(new URL('pictures/served.txt',folder),'These pictures come from the content server.\n');
