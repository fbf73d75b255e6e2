// The twelve decorations of the palm house, from back to front. A thing that is restored has one function for both states, with a flag "old".
import {seed,rnd,times,each,sin,cos,lerp,pt,mix,lit,M,TILT,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,poly,curve,sag,trace,scatter,blob,scallop,heart,ring,tube,drum,turned,rock,shadow,leaf,leafPath,weeds,vine,litter,petals,bow,glow,ripple} from './shapes.mjs';
import {head,hand,arm,clasped,suit,skirt,hemmed,bodice} from './people.mjs';
import {EMERALD,JUNGLE,FRESH,WILTED,BRASS,ORCHID,PALE,VIOLET,MANGO,BARK,frond,fronds,trunk,fern,orchid,spray,bracts,orchids,macaw} from './palm-house-plants.mjs';
import {IVORY,JADE,BAY,RIBS,RINGS,FLOOR,FLAG,box,pot,dome,above,wall,pane,ribs,rim} from './palm-house-ground.mjs';
export {scenery} from './palm-house-ground.mjs';
const TARNISH=['#C8B880','#948858','#605C48','#3C3C34'], HOLE='#3C3048', WICKER=['#FFF8DC','#F8DCA0','#CC9C64','#845434'];
const hoop=(R,r,h,a=-90,b=90)=>curve(trace(t=>R(r,lerp(a,b,t),h),13));
const SX=684, SY=1178, S=ring(SX,SY); // the foot of the stair

// ---------- the two lowest rings of the dome's panes
const PANES=RIBS.slice(2,8).flatMap(a=>times(3,i=>[a+i*BAY/3,a+(i+1)*BAY/3])), [,MID,TOP]=RINGS, LOW=.008;
const bars=()=>clip(poly([...trace(t=>dome(lerp(-54,54,t),LOW),22),...trace(t=>dome(lerp(54,-54,t),TOP+.012),22)]),ribs());
const grime=()=>each(PANES,([a,b],i)=>each([[LOW,MID],[MID,TOP]],([s,t],j)=>{const q=(u,v)=>dome(lerp(a,b,u),lerp(s,t,v)),d=pane(a,b,s,t),kind=(i*3+j*4)%7,dirt=lin(['#B8C090','#648458'],DOWN);
  return kind==0?path(d,body(M.drift),M.drift[3]):kind==2||kind==5&&j?path(poly([[0,0],[.7,0],[.4,.16],[.46,.34],[.2,.3],[0,.7]].map(p=>q(...p)))+poly([[1,1],[.1,1],[.5,.84],[.6,.56],[.76,.7],[1,.2]].map(p=>q(...p))),dirt,'#F4FFFF',2)
    :fade(rnd(.55,.85),path(d,dirt))+(kind==4?line(poly([[0,.2],[.4,.45],[.3,.7],[.7,1],[.3,.7],[.4,.45],[1,.3]].map(p=>q(...p)),''),'#F4FFFF',1.6):'')}));
// Each bay holds a fan of petals, which rises from the lower ring into the upper.
const stained=()=>each(RIBS.slice(2,8),a=>{const q=(r,w)=>dome(a+BAY/2*(1+r*cos(w)),lerp(LOW,TOP,r*sin(w)*.92)),petal=(w,r,half,m)=>path(curve([q(0,w),q(r*.55,w-half),q(r*.84,w-half*.7),q(r,w)])+'L'+curve([q(r,w),q(r*.84,w+half*.7),q(r*.55,w+half),q(0,w)]).slice(1),lin(m,DOWN),JADE[3],2.5);
  return fade(.85,path(pane(a,a+BAY,LOW,TOP),lin(['#F0FFF0','#A8F0DC'],DOWN)))+path(poly(trace(t=>q(1,t*180),15)),lin(['#C8FCE4','#6CD4C0'],DOWN),BRASS[1],3)+each([22,56,124,158],w=>petal(w+(w<90?17:-17),.96,13,['#B0F4C8','#48BC94']))
    +each([18,162,54,126,90],w=>petal(w,.84,19,w==54||w==126?['#F0DCFF',VIOLET[0],VIOLET[1]]:['#FFE4F4',ORCHID[0],ORCHID[1]]))+path(poly(trace(t=>q(.26,t*180))),lin([BRASS[0],MANGO[1]],DOWN),JADE[3],2.5)+fade(.16,path(poly([dome(a+2,LOW),dome(a+6,LOW),dome(a+14,TOP),dome(a+10,TOP)]),'#FFFFFF'))});
const glass={before:()=>grime()+bars()+each([[-42,14],[21,-12]],([a,turn])=>at(...dome(a,MID),1,box(-56,-9,112,18,body(M.drift),M.drift[3]),turn)),
  panes:()=>stained()+each(RIBS.slice(2,9),a=>tube(curve(trace(t=>dome(a,lerp(LOW,TOP,t)))),9,BRASS)), brass:()=>each([LOW,TOP],t=>tube(curve(trace(q=>dome(lerp(-54,54,q),t),13)),7,BRASS)+each(RIBS.slice(2,9),a=>oval(...dome(a,t),9,9,body(BRASS),BRASS[3],2)))};

// ---------- bougainvillea along the cornice
const swags=(from,to,draw)=>each(RIBS.filter(a=>a>=from&&a<to),a=>draw(sag(wall(a,22),wall(a+BAY,22),30),t=>{const [x,y]=wall(a<0?a:a+BAY,24+t*170);return [x+10*sin(t*600),y]}));
const blooming=(over,down)=>vine(over,22,FRESH,24)+vine(down,14,FRESH,21)+each(22,(_,t)=>{const [x,y]=over(t);return bracts(x,y+rnd(-17,15),rnd(15,21),rnd()<.2?PALE:ORCHID)})+each(12,(_,t)=>{const [x,y]=down(t);return bracts(x+rnd(-20,20)*(1-t),y,lerp(22,12,t))});
const climbers={before:()=>each([[-54,-18],[18,54]],span=>swags(...span,(over,down)=>line(curve(trace(over))+curve(trace(down,12)),BARK[2],5)+vine(over,7,WILTED,20)+vine(down,6,WILTED,20))),
  left:()=>swags(-54,-18,blooming), right:()=>swags(18,54,blooming)};

// ---------- the floor: rings of tiles about the stair
const RADII=[190,236,300,370,446,528,616,710,810,920], disc=curve(times(24,i=>rim(i*15,-8)),true), OPEN=poly([[-100,1075],[60,1064],[250,1004],[420,972],[550,962],[760,972],[900,1008],[1040,1066],[1180,1085],[1180,1600],[-100,1600]]);
// The aisle, from the lowest step (t = 0) to the rim; s runs across it from -1 to 1.
const aisle=(s,t)=>[606-90*sin(t*132)+s*lerp(40,84,t**.7),1208+t*300+s*20*(1-t)**3], strip=(w,from=0,to=1)=>poly([...trace(t=>aisle(-w,lerp(from,to,t)),15),...trace(t=>aisle(w,lerp(to,from,t)),15)]);
const runway=()=>path(strip(1.3),lin([JADE[2],'#0C8478'],DOWN),BRASS[1],5)+each(8,i=>path(poly([aisle(0,i/8),aisle(.8,(i+.5)/8),aisle(0,(i+1)/8),aisle(-.8,(i+.5)/8)]),'#E4FCE0',BRASS[2],1.5));
const paving=old=>{seed(21);return clip(OPEN,clip(disc,(old?'':path(disc,'#E8D08C'))+each(RADII.length-2,j=>each(40,i=>{const [r,s]=RADII.slice(j+1),a=i*9,[x,y]=S(r,a),gap=old?.5:.1;
  if(Math.hypot(x-FLOOR[0],(y-FLOOR[1])/TILT)>FLOOR[2]+130||old&&sin(x*.9)+cos(y*2.1+x*.4)+rnd(-1,1)<-.2)return '';
  const d=poly([S(r+gap*6,a+gap),S(r+gap*6,a+9-gap),S(s-gap*6,a+9-gap),S(s-gap*6,a+gap)]);
  return (old?at(2,6,1,path(d,'#5C6850')):'')+path(d,old?(i+j)%2?mix('#9CD0B0','#B4D8AC',rnd()):mix('#54AC94','#70BC98',rnd()):mix((i+j)%2?'#F0FCE4':'#C0ECD0','#1C8C80',rnd(0,.06)+j*j*.013),old?'#587860':'',1.2)}))
  +(old?'':fade(.1,each([[120,70],[260,30],[880,60]],([x,w])=>path(`M${x} 960h${w}l130 560h${-w*1.3}Z`,'#FFFFFF')))+blur(18,.5,line(disc,JUNGLE[1],56))+line(disc,BRASS[1],9))))};
const medallion=()=>oval(SX,SY,238,238*TILT,JADE[3],BRASS[1],6)+each(40,i=>oval(...S(215,i*9),7,4,BRASS[1]))+oval(SX,SY,192,192*TILT,rad([JADE[3],JADE[2]]),BRASS[1],4)+each(16,i=>path(`M${pt(S(30,i*22.5))}Q${pt(S(140,i*22.5-15))} ${pt(S(186,i*22.5))}Q${pt(S(140,i*22.5+15))} ${pt(S(30,i*22.5))}Z`,JADE[1],BRASS[2],1.5));
// Jade and ivory, let into the flagstones around the floor.
const inlay=()=>each(61,i=>{const a=i*3-90;return path(poly([rim(a-1.05,66),rim(a,46),rim(a+1.05,66),rim(a,86)]),i%2?JADE[2]:FLAG[0],FLAG[3],2)});
const puddle=(x,y,r)=>path(blob(x,y,r,r*.32),lin(['#C8E8EC','#7CACC0']),'#6C8C8C',2)+ripple(x,y-3,r*.5);
// Tub and teapot catch the rain that drips in.
const washtub=(x,y)=>{const m=['#F4F0EC','#BCBCC4','#84849C','#504C68'],R=ring(x,y-50);return shadow(x+12,y,84,26)+turned(x,y,[[62,0],[72,26],[76,50]],m)+line(hoop(ring(x,y),70,16)+hoop(ring(x,y),74,38),m[2],2.5)+oval(x,y-50,78,31,m[0],m[3])+oval(x,y-48,69,25,lin(['#5C9CB4','#B4E0E4'],DOWN),m[3],2)
  +ripple(x-26,y-50,22)+ripple(x+36,y-42,15)+at(x+14,y-50,1,path('M-30-8L-20 8H20L30-8 12-4 0-30-12-4Z','#FFFDF4',M.worn[3],2)+path('M0-30L12-4 0 2-12-4Z',M.worn[1],M.worn[3],1.6),-5)+each([-1,1],d=>tube(`M${x+d*74} ${y-44}q${d*18} 2 ${d*3} 22`,3.5,m))+each([110,250],a=>oval(...R(76,a),3,2,m[3]))};
const teapot=(x,y)=>shadow(x+6,y,34,11)+tube(`M${x+24} ${y-32}q26-10 16 12q-6 10-18 8`,4,M.faded)+path(`M${x-24} ${y-18}Q${x-44} ${y-20} ${x-48} ${y-44}l11 1Q${x-32} ${y-30} ${x-22} ${y-32}Z`,M.faded[1],M.faded[3],2)+turned(x,y,[[18,0],[29,18],[26,36],[17,44]],M.faded)+oval(x,y-44,17,6.5,lin(['#7CACC0','#C8E8EC']),M.faded[3],2)
  +each([-10,2,13],(u,i)=>oval(x+u,y-20+i%2*5,4,4,M.blush[1]))+at(x+50,y+4,1,oval(0,-5,15,8,M.faded[0],M.faded[3],2)+oval(0,-13,4,4,M.faded[1],M.faded[3],1.5),24);
const moss=(x,y,a)=>path(scallop(x,y,a,a*.34,15),'#5C8850')+path(scallop(x-a*.08,y-a*.07,a*.8,a*.22,12),'#88AC58')+each(scatter(5,x,y-a*.08,a*.6,a*.14),([u,v])=>oval(u,v,3,1.8,'#B8CC74'));
const soil=()=>clip(OPEN,path(disc,rad([[0,'#F0DCA8'],[.55,'#D0C490'],[1,'#8CA47C']],[600,1240,620],true))+each(scatter(60,560,1250,560,230),([u,v])=>oval(u,v,rnd(2,6),rnd(1.5,3),rnd()<.5?'#8C8C64':'#ECDCB0'))
  +line(each([[470,1210],[760,1390],[330,1400],[900,1240]],([u,v])=>`M${u} ${v}l26 8 14-9 30 12m-44-3l6 14 20 5`),'#84805C',2.5,.7));
const floor={before:()=>soil()+paving(1)+each([[330,1236,46],[640,1296,40],[786,1264,52],[470,1462,44],[930,1212,36],[90,1290,44],[420,1110,34]],p=>moss(...p))+washtub(520,1370)+puddle(690,1450,50)+teapot(690,1448)
    +fern(800,1252,.42)+fern(350,1232,.34)+each([[430,1262],[470,1450],[60,1270],[1050,1220]],p=>weeds(...p,rnd(.6,.9),FRESH))+litter(20,560,1330,330,120),
  tiles:()=>inlay()+paving(0)+clip(disc,blur(26,.5,oval(610,1270,330,110,'#C8FFD8'))), medallion, aisle:()=>clip(disc,runway())};

// ---------- Walter's palm, on the bricks that Odette put under it
const PX=338, PY=968, stem=t=>[PX+34*sin(t*170)-10*t,PY-84-t*400];
const tub=old=>{const m=old?M.drift:VIOLET,R=ring(PX,PY-20);return shadow(PX+14,PY+6,76,24)+each([[-52,0],[6,4],[-44,-14],[0,-11]],([u,v])=>box(PX+u,PY+v,46,14,body(M.clay),M.clay[3]))+turned(PX,PY-24,[[38,0],[60,30],[58,62]],m)+drum(PX,PY-82,63,8,old?M.rust:BRASS)+oval(PX,PY-90,53,22,BARK[3])
  +(old?path(poly([R(62,-10,58),R(56,6,14),R(62,24,58)]),HOLE)+tube(`M${PX+8} ${PY-26}q20 10 10 34q10 10 30 6`,5,BARK):path(heart(PX,PY-30,13),body(BRASS),BRASS[3],1.5))};
const palm={before:()=>tub(1)+trunk(stem,15,19,M.drift)+each([[-60,.5],[-120,.6],[-20,.4],[-160,.55],[30,.6],[140,.75]],([a,t])=>frond(...stem(1),170,a,WILTED,t,2.3,.19)),
  trunk:()=>tub(0)+trunk(stem,15,19)+fern(PX-24,PY-84,.5)+fern(PX+26,PY-82,.45,EMERALD), crown:()=>fronds(...stem(1),205,FRESH)+each([[-13,16],[13,18],[0,30]],([u,v])=>oval(stem(1)[0]+u,stem(1)[1]+v,12,13,body(MANGO),MANGO[3],2))};

// ---------- lamps on chains from the dome
const LAMPS=[[486,730,1],[256,770,.85],[872,740,.95],[968,664,.72]];
const lamp=([x,y,k],old)=>{const m=old?TARNISH:BRASS,top=above(x,TOP)[1];return oval(x,top,7,7,body(m),m[3],2)+line(`M${x} ${top}V${y-50*k}`,m[3],4)+line(`M${x} ${top}V${y-50*k}`,m[1],3).replace('/>',' stroke-dasharray="5 6"/>')
  +at(x,y,k,(old?'':glow(0,6,104,'#FFE08C',.75))+path('M-20-22L-31 2-15 38H15L31 2 20-22Z',old?HOLE:rad(['#FFFFFF','#FFF4B0','#FFB848'],[.45,.45,.65]),m[3],5)+line('M-20-22L-31 2-15 38H15L31 2 20-22M-8-22L-13 5-6 38M8-22L13 5 6 38M-31 2L-13 5H13L31 2',m[old?1:2],2.5)
    +turned(0,-25,[[24,0],[16,12],[5,20],[4,28]],m)+path('M-16 38H16L4 48 0 60-4 48Z',body(m),m[3],2),old?14:0)};
const lamps={before:()=>lamp(LAMPS[0],1)+lamp(LAMPS[2],1), left:()=>each([0,1],i=>lamp(LAMPS[i])), right:()=>each([2,3],i=>lamp(LAMPS[i]))};

// ---------- the spiral stair: it winds from angle FOOT to HEAD, and rises by HIGH
const FOOT=-56, HEAD=644, HIGH=450, STEPS=35, WIDE=150, RAIL=52, DECK=124, rise=a=>(a-FOOT)/(HEAD-FOOT)*HIGH;
const helix=(a,b,up,r=WIDE)=>trace(t=>S(r,lerp(a,b,t),rise(lerp(a,b,t))+up),19);
const OPEN_TO=30, NEAR=[[OPEN_TO,90],[270,450],[630,HEAD]], FAR=[[90,270],[450,630]];
const stringer=(a,b,old,far)=>{const m=old?M.worn:IVORY,metal=old?M.rust:BRASS,fill=far?lit(m,.15):lin([[0,m[1]],[.25,m[0]],[.6,m[1]],[1,mix(m[2],BRASS[2],.3)]],[SX-WIDE,0,SX+WIDE,0],true),k=Math.round((b-a)/10);
  const broken=w=>old&&(w>330&&w<400||w>20&&w<50||w>500&&w<560),rail=old?each(k,i=>{const w=a+i*10;return broken(w)?'':poly([S(WIDE,w,rise(w)+RAIL+12),S(WIDE,w+10,rise(w+10)+RAIL+12)],'')}):poly(helix(a,b,RAIL+12),'');
  return tube(each(k+1,i=>{const w=a+i*10,[x,y]=S(WIDE,w,rise(w)+12);return broken(w)||old&&i%3==1?'':`M${pt([x,y])}v${-RAIL}`}),1.6,metal)
    +(old||far?'':each(k>>1,i=>{const w=a+i*20+10,[x,y]=S(WIDE,w,rise(w)+40);return cos(w)<.3?'':at(x,y,[cos(w),1],path(heart(0,0,11),body(BRASS),BRASS[3],1.6))}))
    +path(poly([...helix(a,b,12),...helix(b,a,-20)]),fill,m[3],2)+(far?'':each(k,i=>{const w=a+i*10+5;return old&&i%4?'':oval(...S(WIDE,w,rise(w)-4),(old?11:5)*cos(w)+.5,old?8:5,old?M.rust[0]:JADE[1])}))+tube(poly(helix(a,b,12),'')+poly(helix(a,b,-20),''),3,metal)+tube(rail,7,metal)};
const step=(i,old)=>{const a=FOOT+i*20,b=a+21,h=(i+1)*HIGH/STEPS,m=old?M.drift:ORCHID,dim=cos(a+10)<0?.14:0;
  return old&&[8,11,19,20,25,27].includes(i)?'':(i<7?path(poly([...trace(t=>S(WIDE,lerp(a,b,t),h),3),...trace(t=>S(WIDE,lerp(b,a,t)),3)]),lit(old?M.worn:IVORY,.7-i*.07),old?M.worn[3]:BRASS[2],2):'')+path(poly([S(16,a,h),S(WIDE,a,h),S(WIDE,a,h-13),S(16,a,h-13)]),lit(m,.05),m[3],1.5)+path(poly([S(16,a,h),S(WIDE,a,h),S(WIDE,a+10,h),S(WIDE,b,h),S(16,b,h)]),lit(m,.64-dim),m[3],1.5)+line(poly([S(16,a,h),S(WIDE-2,a,h)],''),old?m[0]:BRASS[0],2.5)};
const flight=old=>{const steps=near=>each(times(STEPS,i=>i).filter(i=>cos(FOOT+i*20+10)>=0==near),i=>step(i,old)),m=old?M.rust:BRASS,[x,y]=S(WIDE,OPEN_TO,rise(OPEN_TO));
  return shadow(SX+40,SY+16,170,64,.4)+each(FAR,s=>stringer(...s,old,1))+steps(false)+drum(SX,SY,30,14,m)+box(SX-15,SY-HIGH,30,HIGH-12,round(m),m[3])+each([150,370],h=>drum(SX,SY-h,19,9,m))+steps(true)+each(NEAR,s=>stringer(...s,old))
    +turned(x,y+18,[[14,0],[8,16],[10,40],[6,70],[9,92]],m)+oval(x,y-84,13,13,old?body(m):rad(['#FFFFFF','#FFF0A8',BRASS[1]],[.4,.35,.7]),m[3],2)};
const fence=(a,b,old)=>{const m=old?M.rust:BRASS;return tube(each(Math.round((b-a)/15)+1,(i,t)=>old&&i%3==1?'':`M${pt(S(DECK-4,lerp(a,b,t),HIGH))}v-46`),1.6,m)+tube(hoop(S,DECK-4,HIGH+46,a,b),6,m)};
const deck=old=>{const m=old?M.worn:IVORY;return turned(SX,SY-HIGH+78,[[15,0],[26,22],[70,44]],old?M.rust:BRASS)+drum(SX,SY-HIGH+18,DECK,18,m)+oval(SX,SY-HIGH,DECK-12,(DECK-12)*TILT,old?M.worn[0]:lin([JADE[1],JADE[2]]),old?M.drift[2]:BRASS[1],3)
  +(old?line(`M${SX-70} ${SY-HIGH-26}l34 16-8 18 40 12-4 16M${SX+70} ${SY-HIGH-20}l-30 10 10 14`,M.worn[3],2.5)+moss(SX-56,SY-HIGH+14,26)+litter(14,SX+10,SY-HIGH,84,30):tube(hoop(S,DECK,HIGH-18),3,BRASS)+each(13,(_,t)=>oval(...S(DECK,lerp(-78,78,t),HIGH-8),4,4,JADE[1])))+fence(90,old?220:270,old)};
const stair={before:()=>flight(1)+deck(1)+each([[10,85],[285,400]],([a,b])=>vine(t=>S(WIDE,lerp(a,b,t),rise(lerp(a,b,t))+14*sin(t*900)),16,FRESH,24))+vine(t=>[SX-110+8*sin(t*700),SY-HIGH+30+t*130],10,FRESH,20),
  spiral:()=>flight(0), deck:()=>deck(0), rail:()=>fence(-90,-42)+fence(42,90)+each([-42,42],a=>tube(`M${pt(S(DECK-4,a,HIGH))}v-50`,5,BRASS)+oval(...S(DECK-4,a,HIGH+56),8,8,body(BRASS),BRASS[3],2))};

// ---------- the pool of the giant lilies
const WX=212, WY=1122, W=ring(WX,WY);
const basin=old=>{const m=old?M.worn:IVORY;return shadow(WX+14,WY+12,186,82)+drum(WX,WY,180,30,m)+(old?line(`M${pt(W(180,20,30))}l-8 12 9 8-4 10M${pt(W(180,-40,30))}l8 12-7 14`,m[3],2.5):each(15,(_,t)=>at(...W(180,lerp(-76,76,t),14),[cos(lerp(-76,76,t)),1],path('M0-9L10 0 0 9-10 0Z',ORCHID[1])))+tube(hoop(W,180,0),3,BRASS))
  +oval(WX,WY-30,160,160*TILT-2,lit(m,.15),m[3],2)+clip(curve(times(16,i=>W(158,i*22.5,30)),true),oval(WX,WY-20,162,70,old?lin(['#4C7C74','#6C9880'],DOWN):lin(['#1490B0','#38CCD8','#98F0E4'],DOWN)))};
const pad=(x,y,r)=>fade(.3,oval(x+4,y+4,r,r*.42,JUNGLE[1]))+drum(x,y,r,7,M.rose,[FRESH[2],FRESH[2]])+oval(x,y-5,r-4,r*TILT-4,lin([FRESH[4],FRESH[3],FRESH[2]]))+line(each(10,i=>`M${x} ${y-5}L${pt(ring(x,y-5)(r-9,i*36))}`),FRESH[2],1.2);
const lotus=(x,y,k,m)=>at(x,y,k,each([[-176,.3],[-4,.2],[-148,.5],[-32,.4],[-118,.7],[-62,.6],[-90,.9]],([a,t])=>path(leafPath(0,0,28,a,.46),lit(m,t),m[3],1.3)));
const heron=old=>{const m=old?TARNISH:BRASS;return rock(118,1072,30,old?M.worn:M.stone)+at(118,1062,1,tube('M-4 0V-50M6 0l6-26-8-26',2.5,m)+tube('M14-74C44-92 2-112 14-138',9,m)+path('M-44-48C-30-92 24-96 26-68C24-46-14-44-44-48Z',body(m),m[3],2)+line('M-26-56Q4-54 10-74M-16-64q12-2 16-12',m[2],2)
  +path('M22-146L56-152 24-135Z',m[1],m[3],1.8)+oval(17,-140,10,8.5,body(m),m[3],2)+line('M10-146q-12-4-20 4',m[2],3)+oval(19,-142,1.8,1.8,m[3]))};
const jet=n=>()=>{const f=t=>[174+84*t,910-70*t+236*t*t],d=curve(trace(f,12));return line(d,'#2C9CC0',9,.5)+line(d,'#B8F4FA',6.5)+line(curve(trace(t=>{const [x,y]=f(t*.9+.05);return [x-1.5,y-1]},12)),'#FFFFFF',2.5)
  +each(6,i=>{const t=(i+n/4)/6,[x,y]=f(t);return oval(x+(i%2?8:-7)*t,y+6*t,2.6+t,3.6+t*1.6,'#E8FFFF')})+each([0,1],i=>oval(258,1078,12+(n/4+i)*13,4.5+(n/4+i)*5.5,'none',i?'#C8F4FA':'#FFFFFF',3-(n/4+i)*1.1))+each([-1,0,1],i=>oval(258+i*(9+n*2),1068-(i?5:11)+Math.abs(n-2)*3,2.6,3.6,'#FFFFFF'))};
const pool={before:()=>basin(1)+each(scatter(7,WX,WY-22,120,42),p=>path(blob(...p,rnd(14,28),8),'#A0B058'))+litter(9,WX,WY-22,120,44)+heron(1)+weeds(350,1170,.9)+weeds(70,1186,.8),
  basin:()=>basin(0)+heron(0), lilies:()=>pad(318,1092,40)+pad(120,1116,44)+pad(226,1130,52)+lotus(186,1088,.9,PALE)+lotus(296,1132,1.05,ORCHID)+lotus(80,1104,.7,ORCHID), jet:times(4,jet)};

// ---------- the parrots' house
const AX=968, AY=1100, A=ring(AX,AY);
const wires=(from,old)=>{const m=old?M.rust:BRASS;return tube(each(8,i=>{const a=from+i*25.7,isDoor=Math.abs(a)<45;
  return old&&i%3==0?'':`M${pt(A(84,a,isDoor?170:34))}L${pt(A(84,a,170))}C${pt(A(88,a,236))} ${pt(A(30,a,250))} ${pt(A(0,a,268))}`}),1.8,m)+tube(hoop(A,85,172,from,from+180),5,m)};
const cage=old=>{const m=old?M.rust:BRASS;return shadow(AX+16,AY+8,100,40)+drum(AX,AY,90,34,old?M.worn:IVORY,old?M.worn:[JADE[2],JADE[3]])+tube(hoop(A,90,2)+hoop(A,90,33),3.5,m)+wires(90,old)+wires(-90,old)+turned(AX,AY-264,[[15,0],[6,10],[9,20],[2,32]],m)
  +(old?tube(`M${AX-60} ${AY-40}l100-56`,6,M.drift)+litter(8,AX,AY-32,60,22)+weeds(AX+60,AY+30,.9):tube(`M${AX-82} ${AY-88}q82 14 164 0`,6,M.wood)+fern(AX-54,AY-26,.42)+fern(AX+54,AY-26,.42))};
const parrots={before:()=>cage(1), cage:()=>cage(0), scarlet:()=>macaw(AX+30,AY-84,1.2), blue:()=>macaw(AX-32,AY-84,[-1.08,1.08],MANGO,JADE)};

// ---------- a gramophone with a horn like a flower
const GX=462, GY=1066;
const cabinet=old=>{const m=old?M.drift:['#E89868','#B05838','#78302C','#4C1C24'],metal=old?TARNISH:BRASS;return shadow(GX+14,GY,58,20)+at(GX,GY,1,tube('M-32-44q-10 22-4 42M40-50q8 20 4 38M12-38q6 24 0 46',6,m)+path('M-42-80L16-70V-34L-42-44Z',body(m),m[3])+path('M16-70L46-86V-50L16-34Z',m[2],m[3])+path('M-46-82L-12-98 50-88 17-70Z',m[0],m[3])
  +path(heart(-13,-56,8),metal[1],metal[3],1.4)+tube('M32-60l22 6v12h9',2.5,metal)+(old?'':oval(0,-86,28,10,HOLE,'#241830',2)+oval(0,-86,9,3.4,ORCHID[1])))};
const horn=old=>{const m=old?TARNISH:BRASS,c=old?M.faded:ORCHID,q=(r,a)=>[cos(a)*r*.78,sin(a)*r];return tube('M30 74C62 60 50 26 26 12',10,m)+at(0,0,1,path('M0-46Q20-12 44 0L38 14Q16 20 0 46Z',body(m),m[3])
  +each(8,i=>path(`M8 2L${pt(q(48,i*45))}Q${pt(q(64,i*45+22))} ${pt(q(48,i*45+45))}Z`,rad([[0,c[3]],[.35,c[2]],[.7,c[1]],[1,c[0]]],[6,2,54],true),m[3],5))+line(each(8,i=>`M8 2L${pt(q(48,i*45))}Q${pt(q(64,i*45+22))} ${pt(q(48,i*45+45))}`),m[1],2.5)+oval(8,2,7,9,c[3]),22)};
const gramophone={before:()=>cabinet(1)+at(GX-16,GY-118,.8,horn(1),-62), cabinet:()=>cabinet(0), horn:()=>at(GX-8,GY-164,1,horn(0))};

// ---------- tea for two
const TX=196, TY=1446;
const peacock=(x,y,old,turn=0)=>{const m=old?M.drift:WICKER,back='M-24-44C-84-100-56-176 0-176S84-100 24-44Z';return shadow(x+10,y,46,15)+at(x,y,1,path(back,old?HOLE+'44':body(m),m[3])+clip(back,line(each(old?7:15,i=>`M0-50l${pt([cos(-160+i*10)*140,sin(-160+i*10)*140])}`),m[2],old?3:1.6)+(old?'':oval(0,-112,41,46,'none',JADE[1],7)+oval(0,-112,24,28,'none',m[2],2)))+tube(back,6,m)
  +turned(0,-4,[[30,0],[21,18],[32,38]],m)+line('M-22 2L14-34M22 2L-14-34M-6 8L26-30M6 8L-26-30',m[2],1.6)+oval(0,-45,35,14,body(old?M.faded:ORCHID),old?m[3]:ORCHID[3],2),turn)};
const cup=(x,y)=>oval(x,y,13,5,'#FFFFFF',BRASS[2],1.5)+turned(x,y-2,[[4,0],[8,6],[9,12]],JADE)+oval(x,y-14,9,3.4,BARK[1],JADE[3],1.2);
const table=old=>{const m=old?M.rust:BRASS,R=ring(TX,TY);return shadow(TX+12,TY,70,22)+tube(`M${TX} ${TY-60}v34q-10 24-36 24m36-24q10 24 36 24`,6,m)+(old?drum(TX,TY-62,66,7,M.drift)+litter(5,TX,TY-70,44,16)
  :drape(R)+oval(TX,TY-72,72,31,lin(['#FFFFFF','#FFF0FA']),PALE[2],2)+line(hoop(R,62,70),ORCHID[1],2.5,.7))};
const drape=R=>{const hem=a=>R(80+5*cos(a*9),a,20+5*cos(a*9)),side=times(49,i=>hem(90-i*3.75));return path(hoop(R,72,72)+'L'+curve(side).slice(1)+'Z',round(PALE),PALE[3],2)
  +each([-80,-40,0,40,80],a=>path(poly([R(72,a-3,70),hem(a+9),hem(a+20),R(72,a+4,70)]),PALE[2]+'88'))+line(curve(times(49,i=>{const [x,y]=hem(90-i*3.75);return [x*.97+TX*.03,y-9]})),ORCHID[1],3.5)+each([-60,-20,20,60],a=>at(...R(80,a,46),[cos(a),1],orchid(0,0,8,a%40?VIOLET:ORCHID)))};
const cake=(x,y)=>drum(x,y,38,4,BRASS)+each([[4,32,26],[31,23,23],[55,14,19]],([h,r,d])=>drum(x,y-h,r,d,M.cream,M.white)+line(hoop(ring(x,y-h),r,4),JADE[1],4))+orchid(x,y-84,13)+orchid(x+17,y-48,10,VIOLET)+orchid(x-20,y-20,11);
const tea={before:()=>peacock(TX-104,TY-26,1,-9)+table(1)+pot(TX+100,TY+2,.9,M.faded)+weeds(TX+100,TY-30,.7), chairs:()=>peacock(TX-102,TY-28)+peacock(TX+102,TY-28), table:()=>table(0), cake:()=>cake(TX,TY-78)+cup(TX-48,TY-62)+cup(TX+48,TY-62)};

// ---------- Odette's orchids, on round shelves
const OX=908, OY=1436, O=ring(OX,OY), TIERS=[[142,0,[-66,-24,22,66]],[92,40,[-56,0,56]],[42,80,[0]]];
const shelves=old=>shadow(OX+16,OY+12,152,62)+each(TIERS,([r,h])=>drum(OX,OY-h,r,h?40:22,old?M.faded:IVORY,old?M.worn:[JADE[2],JADE[3]])+(old?line(`M${pt(O(r,30-h,h+20))}l-6 8 7 10`,HOLE,3):tube(hoop(O,r,h+(h?40:22)),3,BRASS)));
const PLACES=TIERS.flatMap(([r,h,angles])=>angles.map(a=>O(r>50?r-22:0,a,h?h+40:22))).reverse();
const stand={before:()=>shelves(1)+each(PLACES,([x,y],i)=>i%3==1?at(x,y-14,1,pot(0,14,.66,M.rust),80):i%4==2?'':pot(x,y,.7,M.rust)+leaf(x,y-26,28,170,WILTED)+leaf(x,y-26,26,0,WILTED)+tube(`M${x} ${y-26}q-4-34 10-42q8 0 8 12`,1.5,M.drift)),
  shelves:()=>shelves(0), flowers:()=>each(PLACES,([x,y],i)=>pot(x,y,.68,i%2?M.clay:BRASS)+leaf(x,y-26,32,-165,EMERALD,.7)+leaf(x,y-26,32,-12,EMERALD,.6)+spray(x,y-26,i?.8:.76,x<OX-9?-1:1,[ORCHID,VIOLET,MANGO,ORCHID,ORCHID,PALE,ORCHID,VIOLET][i])+(i?'':spray(x,y-26,.66,-1,ORCHID)))};

// ---------- the wedding, at the top of the stair
const ROSY=['#FFEAD8','#FAD0B4','#E4A08C','#A05C54'], BROWN=['#D8A070','#B47848','#885030','#542C1C'], PLUM=['#B878B8','#7C3C88','#50245C','#34143C'];
const pair=()=>blur(3,.35,oval(SX+4,SY-HIGH+24,70,13,JUNGLE[0]))
  +at(SX+38,SY-HIGH+20,1.12,arm([[-17,-88],[-28,-78],[-33,-64]],BROWN,PLUM,10)+suit(PLUM,{b:19,skin:BROWN,buttons:BRASS[1],tie:path('M-8-97v10l16-10v10Z',JADE[1],JADE[3],1.3)+oval(0,-92,2,2.4,JADE[2])})+orchid(12,-80,6.5,PALE)+arm([[18,-88],[32,-76],[27,-60]],BROWN,PLUM,10)
    +tube('M29 1V-52',2.6,BRASS)+oval(29,-55,4.6,4.6,body(BRASS),BRASS[3],1.4)+hand(28,-54,BROWN,12)+head('palm-house','walter',0,-105,-5))
  +at(SX-34,SY-HIGH+22,1.12,skirt(48,37,PALE,{waist:14,hem:ORCHID})+hemmed(48,37,6,(x,y,i)=>orchid(x,y,4.6,i%2?VIOLET:ORCHID),{waist:14,at:.72})+bodice(48,PALE,ROSY,{b:17,waist:14,high:true,sash:ORCHID})
    +arm([[16,-72],[27,-72],[33,-64]],ROSY,PALE,9.5)+arm([[-16,-72],[-30,-58],[-11,-50]],ROSY,PALE,9.5)+path('M-19-75Q0-86 19-75L22-62Q10-68 0-60Q-10-68-22-62Z',body(ORCHID),ORCHID[3],1.6)+line('M-18-67Q-9-72 0-64Q9-72 18-67',ORCHID[0],1.4)+hand(-8,-44,ROSY,20)
    +orchids(t=>[-14+t*15,-57+t*12],4,8,[ORCHID,VIOLET,PALE])+head('palm-house','odette',-1,-80,6))
  +clasped(SX+2,SY-HIGH-50,ROSY,BROWN);
const couple=()=>at(SX,SY-HIGH+22,1.24,at(-SX,-(SY-HIGH+20),1,pair()));
const bower=t=>[SX-122*cos(t*180)*(1+.16*sin(t*180)),SY-HIGH-20-232*sin(t*180)**.7];
// Morning light stands behind the couple, in a trellis of brass.
const trellis=()=>{const d=poly(trace(t=>bower(lerp(.03,.97,t)),25));return path(d,rad([[0,'#FFFFF4'],[.4,'#FFF0B8'],[.8,'#FFC890'],[1,'#F0A0C8']],[SX,SY-HIGH-110,150],true))
  +clip(d,line(each(15,i=>`M${SX-260+i*38} ${SY-HIGH}l240-240M${SX+260-i*38} ${SY-HIGH}l-240-240`),BRASS[1],2.5,.75))};
const along=(a,b)=>t=>S(WIDE+3,lerp(a,b,t),rise(lerp(a,b,t))-14);
const carpet=()=>line(each(15,(_,t)=>{const [x,y]=aisle(lerp(-.88,.88,t),1.02);return `M${pt([x,y])}l${pt([3*(t-.5),15])}`}),BRASS[2],7)+line(each(15,(_,t)=>{const [x,y]=aisle(lerp(-.88,.88,t),1.02);return `M${pt([x,y])}l${pt([3*(t-.5),14])}`}),BRASS[0],3)
  +path(strip(.92,.07,1.02),lin([ORCHID[1],ORCHID[2]],DOWN),ORCHID[3],2)+line(strip(.74,.09,.98),BRASS[1],3)+each(9,(_,t)=>petals(3,...aisle(0,lerp(.18,.88,t)),34,12,[PALE,M.cream]));
const wedding={carpet, garlands:()=>orchids(along(OPEN_TO,88),6,18)+orchids(along(272,448),17,17)+bow(...S(WIDE,OPEN_TO,rise(OPEN_TO)+56),1.2,PALE),
  bower:()=>glow(SX,SY-HIGH-110,230,'#FFF3B4',.5)+trellis()+tube(curve(trace(t=>bower(lerp(.001,.999,t)),15)),6,BRASS)+each(60,(i,t)=>leaf(...bower(lerp(.02,.98,t)),42,i*137.5,JUNGLE,rnd(.45,.8)))+orchids(t=>bower(lerp(.03,.97,(1-cos(t*180))/2*.6+t*.4)),23,19,[ORCHID,PALE,ORCHID,VIOLET,PALE]), couple};

export const decorations={glass,climbers,floor,lamps,palm,pool,parrots,stair,wedding,gramophone,tea,orchids:stand};
export const stack=['outside','house',...Object.keys(decorations),'front'];
export const icons={glass:[470,310,270],climbers:[760,500,260,'house'],floor:[380,1070,430,'house'],palm:[120,280,420,'house','floor'],lamps:[410,650,152,'house'],pool:[20,870,384,'house','floor'],parrots:[800,796,350,'house','floor'],
  stair:[366,606,660,'house','floor'],wedding:[514,452,340,'house','floor','stair'],gramophone:[344,836,246,'house','floor'],tea:[22,1180,350,'house','floor'],orchids:[728,1160,360,'house','floor']};
export const cover=[130,460];
export const portrait={box:[571,516,226,249],draw:pair};
